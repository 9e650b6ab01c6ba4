namespace Sunmerra.Progress;

/// <summary>The kinds of letter that an airline writes; each has a template.</summary>
public enum MailType
{
    ApplicationReceived = 0,
    JobApplicationAccepted = 1,
    JobApplicationRejected = 2,
    NewDuty = 3,
    FlightPerformance = 4,
    Resignation = 5,
    ContractTermination = 6,
}
