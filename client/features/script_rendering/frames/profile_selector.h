#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "base/json.h"

namespace qs::script_rendering {

// One quality of a game's assets, with what a device needs for it.
class Profile {
 public:
  explicit Profile(std::string name) : _name(std::move(name)) {}

  const std::string& Name() const { return _name; }
  void AddRequirement(std::string rule, std::function<bool()> isMet);
  bool Validate() const;

 private:
  std::string _name;
  std::vector<std::pair<std::string, std::function<bool()>>> _requirements;
};

// Chooses between the profiles "high" and "low".
class ProfileSelector {
 public:
  // Applies the "asset-pack-rules" of a game's manifest, which may be null. Until then the profile is "low".
  void ApplyRules(const Json& rules);
  const Profile& FindProfile() const;

  // Whether the game is loaded from its universal packaging, and which quality of it.
  bool ForcedUniversal() const { return _forcedIsUniversal; }
  int ForcedUniversalVariation() const { return _forcedUniversalVariation; }

  // The device's memory in megabytes, rounded to a multiple of 512.
  static int GetAffectiveMemory();

 private:
  std::vector<Profile> _profiles{Profile("low")};  // which any device can use
  std::string _forcedProfileName = "auto";
  bool _forcedIsUniversal = false;
  int _forcedUniversalVariation = 0;
  std::int64_t _requiredMemory = 3072;
  bool _requiresAstc = true;
};

}  // namespace qs::script_rendering
