/*
 * Builds the address that starts a game, by turning its configuration and the layer's settings
 * into a query string behind the front end script. MakeConnectString collects name=value pairs in
 * a list and joins them at the end; some optional values are left out when the configuration has
 * none. DeviceTypeOf and WantsLowQualityAssets answer single questions, where an explicit entry
 * wins over what the device or the settings suggest. FrontendBase goes the other way, from the
 * script's address to its folder.
 */
#include "client/features/script_rendering/bridge/impl/connect_string.h"

#include <functional>
#include <vector>

#include "base/json.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/files/game_cache.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/objects/tessaline_camera.h"
#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::script_rendering {
namespace {

const char* FlagText(bool value) { return value ? "true" : "false"; }
std::string IntegerText(const Json& node) { return std::to_string(IntegerOf(node)); }

// Writes the items without spaces, so 1, 2 and 3 give [1,2,3].
std::string ListText(const Json& list, const std::function<std::string(const Json&)>& textOf) {
  std::vector<std::string> texts;
  for (const Json& each : list.Items()) texts.push_back(textOf(each));
  return "[" + Join(texts, ",") + "]";
}

std::string RuntimeDevice() {
  return Platform::Get<IDevice>().Facts.Platform == RuntimePlatform::IPhone ? "webkit" : "chromium";
}

// Another address for the game's websocket. Empty if there is none.
std::string ServiceUrlOverride(const Json& configuration) {
  // An address in the configuration wins over the one in the settings. One with another protocol
  // is logged and then treated as if it were absent.
  const std::string address = TextOf(configuration["service-url-override"]);
  if (address.starts_with("ws:") || address.starts_with("wss:")) return address;
  if (!address.empty()) {
    Log::Error("PellacorConnection", "Websocket override address protocol not supported. Ignoring");
  }
  return TessalineNativeFactory::Settings().ServiceUrlOverride;
}

}  // namespace

std::string FrontendBase(const std::string& pellacorUrl) {
  const std::size_t script = pellacorUrl.find("frontend.js");
  // Also cuts the character before the script's name, so a/b/frontend.js gives a/b. The min keeps
  // the length from wrapping around when the name stands at the very start, which gives an empty
  // text.
  return script == std::string::npos ? pellacorUrl : pellacorUrl.substr(0, script - std::min<std::size_t>(script, 1));
}

std::string DeviceTypeOf(const Json& configuration) {
  if (const std::string device = TextOf(configuration["device"]); !device.empty()) return device;
  const Json& width = configuration["deviceWidth"];
  const Json& height = configuration["deviceHeight"];
  // Both dimensions are needed for the decision; if one is missing, the camera judges without
  // them.
  const bool isPhone = width.IsNull() || height.IsNull()
                           ? TessalineCamera::IsPhone()
                           : TessalineCamera::IsPhoneFromDimensions(static_cast<float>(NumberOf(width)),
                                                                    static_cast<float>(NumberOf(height)));
  return isPhone ? "phone" : "tablet";
}

bool WantsLowQualityAssets(const Json& configuration) {
  const Json& wanted = configuration["low-quality-assets"];
  // An explicit false counts too, so it overrides a profile named low.
  if (!wanted.IsNull()) return FlagOf(wanted);
  return TessalineNativeFactory::Settings().ProfileSelector.FindProfile().Name() == "low";
}

std::string MakeConnectString(const Json& configuration) {
  const auto& settings = TessalineNativeFactory::Settings();
  std::vector<std::string> parameters;
  const auto add = [&](const char* name, const std::string& value) {
    parameters.push_back(std::string(name) + "=" + value);
  };
  const auto addList = [&](const char* name, const std::function<std::string(const Json&)>& textOf) {
    add(name, ListText(configuration[name], textOf));
  };
  // Games with an old manifest do not know a missing limit.
  const auto betLevel = [&](const char* name, std::int64_t otherwise) {
    const std::int64_t level = IntegerOf(configuration[name]);
    // With a manifest below 3.1, a level of -1 becomes 0 for minBetLevel and 9 for maxBetLevel;
    // from 3.1 on, -1 is passed through.
    const bool isUnknown = level == -1 && !settings.ManifestVersion.MatchesOrExceeds(3, 1);
    return std::to_string(isUnknown ? otherwise : level);
  };

  add("server_host", TextOf(configuration["service-url"]));
  add("game_session_id", TextOf(configuration["game-session-id"]));
  add("platform_account_id", TextOf(configuration["player-id"]));
  // The game id goes out as the number that HashOf gives, not as its text.
  add("game_id", std::to_string(HashOf(configuration["game-id"])));
  add("client_type", TextOf(configuration["client"]));
  add("device_type", MaterialsFactory::DeviceType);
  add("gameWidth", Format("{0}", TessalineCamera::kInternalRenderWidth));
  add("gameHeight", Format("{0}", TessalineCamera::kInternalRenderHeight));
  add("gameX", "0");
  add("gameY", "0");
  addList("bets", IntegerText);
  add("betIndex", IntegerText(configuration["betIndex"]));
  add("minBetLevel", betLevel("minBetLevel", 0));
  add("maxBetLevel", betLevel("maxBetLevel", 9));
  add("balance", IntegerText(configuration["balance"]));
  // Capitalized, unlike the flags written by FlagText.
  add("muted", FlagOf(configuration["muted"]) ? "True" : "False");
  add("locale", TextOf(configuration["locale"]));
  add("clearRecoveryData", FlagText(FlagOf(configuration["clearRecoveryData"])));
  add("runtime_device", RuntimeDevice());
  addList("jackpotLevels", IntegerText);
  addList("jackpotTickerLevels", IntegerText);
  // Integer division drops the remainder, so 2500 becomes 2.
  addList("jackpotTickingIntervals", [](const Json& each) { return std::to_string(IntegerOf(each) / 1000); });
  // %22 is the URL form of a double quote, so the decoded list holds quoted texts.
  addList("jackpotTypes", [](const Json& each) { return "%22" + TextOf(each) + "%22"; });
  add("lowQualityAssets", FlagText(settings.TryLowQualityAssets));
  if (settings.ProfileSelector.ForcedUniversal()) {
    add("universalVariation", std::to_string(settings.ProfileSelector.ForcedUniversalVariation()));
  }
  for (const char* name : {"variation", "customConfig"}) {
    if (!configuration[name].IsNull()) add(name, TextOf(configuration[name]));
  }
  if (!configuration["bets_enabled"].IsNull()) {
    addList("bets_enabled", [](const Json& each) -> std::string { return FlagText(FlagOf(each)); });
  }
  if (!configuration["scale_factors"].IsNull()) addList("scale_factors", IntegerText);
  if (const std::string address = ServiceUrlOverride(configuration); !address.empty()) {
    add("serviceUrlOverride", address);
  }
  const int frameRate = Platform::Get<IDevice>().TargetFrameRate;
  // A target below 1 is no usable rate, so 60 is sent in its place.
  add("mobileTargetFramerate", std::to_string(frameRate < 1 ? 60 : frameRate));

  std::string frontend = TextOf(configuration["pellacor-url"]);
  // The configured address may already contain the script's name. Where it does not, the name is
  // appended with no separator added here.
  if (frontend.find(GameCache::kFrontendScript) == std::string::npos) frontend += GameCache::kFrontendScript;
  return frontend + "?" + Join(parameters, "&");
}

}  // namespace qs::script_rendering
