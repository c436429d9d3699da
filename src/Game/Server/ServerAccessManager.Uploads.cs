using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Game.Server;

// The profile and pictures that others see. They are uploaded some time after the last change.
public sealed partial class ServerAccessManager
{
    const float ProfileQuietSeconds = 5, SaveQuietSeconds = 5, ImageQuietSeconds = 60;

    readonly DeferredUpload _profileUpload, _imageUpload;

    public ServerAccessManager()
    {
        _saveUpload = new(SaveQuietSeconds, end => SendSaveData("auto", null, _ => end(), _ => end(), enableErrorPop: false));
        _profileUpload = new(ProfileQuietSeconds, SendProfile);
        _imageUpload = new(ImageQuietSeconds, SendHouseImage);
    }

    /// <summary>Shows the player's new state to others, some seconds after the last change.</summary>
    [SuppressMessage("Style", "IDE0060", Justification = "Every request takes the same three callbacks.")]
    public void SendProfileRequest(Action? startCallback = null, Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null)
    {
        startCallback?.Invoke();
        _profileUpload.Ask();
        successCallback?.Invoke(ApiResult.Success);
    }

    /// <summary>Sends the pictures of house and tank, a minute after the last change.</summary>
    [SuppressMessage("Style", "IDE0060", Justification = "Every request takes the same three callbacks.")]
    public void SendHouseImageRequest(Action? startCallback = null, Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null)
    {
        startCallback?.Invoke();
        _imageUpload.Ask();
        successCallback?.Invoke(ApiResult.Success);
    }

    void SendProfile(Action end)
    {
        if (Player is { IsRecommendable: true }) Request(Api.AddRecommend, null, null, null, [], enableErrorPop: true, isWaitedFor: false);
        if (Player?.CreateProfile() is not { } profile)
        {
            end();
            return;
        }
        Request(Api.SendProfile, null, _ => end(), _ => end(), [profile.PlayerName, $"{profile.BodySkin}"], enableErrorPop: false,
            http => http.SetPostBinary(Encoding.UTF8.GetBytes(profile.ToJson())), isWaitedFor: false);
    }

    void SendHouseImage(Action end)
    {
        // From here on a new change starts a new wait.
        end();
        byte[] image = HouseImage.Make();
        Request(Api.SendImage, null, null, null, [], enableErrorPop: false, http => http.SetPostBinary(image), isWaitedFor: false);
    }
}
