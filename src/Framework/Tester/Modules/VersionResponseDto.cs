namespace Tervani.Tester;

/// <summary>The installer service's answer to a version report.</summary>
public sealed class VersionResponseDto
{
    public List<CoreModuleDataWithStatus>? entries = [];
}
