/*
 * Chooses a quality profile by checking the device against rules from JSON. ApplyRules rebuilds
 * the profiles in order of preference, and FindProfile takes the first whose requirements hold, or
 * the one whose name is forced. It falls back to the last profile, so the list must not be empty.
 */
#include "client/features/script_rendering/frames/profile_selector.h"

#include <algorithm>
#include <cmath>

#include "client/features/script_rendering/frames/json_nodes.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/graphics/graphics_device.h"
#include "engine/platform.h"

namespace qs::script_rendering {

void Profile::AddRequirement(std::string rule, std::function<bool()> isMet) {
  _requirements.emplace_back(std::move(rule), std::move(isMet));
}

bool Profile::Validate() const {
  // Without requirements the result is true, which is why "low" fits every device.
  return std::all_of(_requirements.begin(), _requirements.end(), [](const auto& each) { return each.second(); });
}

void ProfileSelector::ApplyRules(const Json& rules) {
  // A rule that is absent leaves the earlier value in place.
  if (const Json* memory = FindNode(rules, "android/high/memory")) _requiredMemory = IntegerOf(*memory);
  if (const Json* astc = FindNode(rules, "android/high/textureSupportASTC")) _requiresAstc = FlagOf(*astc);

  Profile high("high");
  // The memory is measured now and kept in the lambda, whereas the texture formats below are
  // looked up at each check.
  high.AddRequirement("memory",
                      [memory = GetAffectiveMemory(), required = _requiredMemory] { return memory >= required; });
  high.AddRequirement("textureSupportASTC", [isRequired = _requiresAstc] {
    const auto& formats = Engine::Current().Get<GraphicsDevice>().CompressedFormats;
    return !isRequired || formats.contains(TextureFormat::Astc5x5);
  });
  _profiles = {std::move(high), Profile("low")};
}

const Profile& ProfileSelector::FindProfile() const {
  const auto found = std::find_if(_profiles.begin(), _profiles.end(), [&](const Profile& each) {
    return _forcedProfileName == "auto" ? each.Validate() : each.Name() == _forcedProfileName;
  });
  return found == _profiles.end() ? _profiles.back() : *found;
}

int ProfileSelector::GetAffectiveMemory() {
  constexpr int kStep = 512;
  const float steps = static_cast<float>(Platform::Get<IDevice>().Facts.MemoryMegabytes) / kStep;
  return static_cast<int>(std::nearbyint(steps)) * kStep;
}

}  // namespace qs::script_rendering
