namespace Game.MasterData;

/// <summary>Somebody is away from the end of one event to the end of another; -1: for good.</summary>
public sealed record Absence(int Person, int From, int Until);

/// <summary>Who is away, and from when to when. What rests meanwhile says Game.Event.Absences.</summary>
public sealed class AbsenceData() : RowTable<Absence>("absenceData", "absenceData:IDが重複しています:id = {0}", Begins.AtNonZeroId)
{
    protected override Absence Read(int id, Row row) => new(row.Int(2), row.Int(3), row.Int(4, empty: -1));
}
