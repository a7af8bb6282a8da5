#pragma once

#include <memory>
#include <string>

#include "base/callback.h"
#include "engine/scene/component.h"

namespace qs::script_rendering {

class SkinConfiguration;

// Downloads the files of a skin and loads it. One skin at a time.
class DynamicAssetSwitcher final : public Component {
 public:
  std::string BaseLocal;  // the folder of all skins

  void StartReplacement(const std::string& serverUrl, std::shared_ptr<SkinConfiguration> skin,
                        Callback<bool> completed);
  // The completion is then not called.
  void Stop() { StopAllRoutines(); }

 private:
  Routine Replace(std::string remote, std::shared_ptr<SkinConfiguration> skin, Callback<bool> completed);
};

}  // namespace qs::script_rendering
