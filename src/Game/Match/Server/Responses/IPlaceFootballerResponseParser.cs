using Success = Zelmora.Gameplay.UserProto.PlaceFootballerResponse.Types.Success;

namespace Game.Match.Server;

/// <summary>Applies the server's consent to a placement in one of the cases that there are.</summary>
public interface IPlaceFootballerResponseParser
{
    bool CanParse(Success success);
    void Parse(Success success);
}
