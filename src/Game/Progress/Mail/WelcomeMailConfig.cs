using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>The letter that a new player finds.</summary>
[Authored]
public sealed class WelcomeMailConfig
{
    /// <summary>Whether it is sent.</summary>
    public bool Enabled { get; init; } = true;

    /// <summary>Who writes.</summary>
    public string Sender { get; init; } = "Cabin Crew Office";

    /// <summary>Stands where an airline's logo would.</summary>
    public Sprite? SenderIcon { get; init; }

    /// <summary>More than 25 characters are cut.</summary>
    public string Subject { get; init; } = "Welcome Aboard!";

    /// <summary>The text.</summary>
    public string Body { get; init; } = "Welcome to your new adventure in the skies!\n\n"
        + "We're thrilled to have you join our cabin crew team. Your journey starts here!\n\nBest regards,\nThe Team";
}
