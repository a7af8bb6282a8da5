#pragma once

#include <string>

namespace qs {
class Json;
}

namespace qs::script_rendering {

// The address of the game's folder on its server, from the address of its front end.
std::string FrontendBase(const std::string& pellacorUrl);

// "phone" or "tablet".
std::string DeviceTypeOf(const Json& gameConfiguration);
bool WantsLowQualityAssets(const Json& gameConfiguration);

// The URL of the game's front end with all that the game needs to know about its session. Uses the layer's settings, so
// call it when the game's manifest has been read.
std::string MakeConnectString(const Json& gameConfiguration);

}  // namespace qs::script_rendering
