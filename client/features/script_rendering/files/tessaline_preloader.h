#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/callback.h"
#include "client/features/script_rendering/materials/materials_factory.h"

namespace qs::script_rendering {

struct TessalineManifestRoot;

// Finds out which files a game needs. Each preloader answers one request and then removes its object.
class TessalinePreloader final : public Component {
 public:
  using ErrorHandler = Callback<const std::string&>;

  std::string GameAssetBasePath;

  // Answers with the asset download description, a JSON text.
  void GetManifest(const std::string& frontendUrl, MaterialsFactory::Platform platform,
                   Callback<const std::string&> completed, ErrorHandler failed);
  // Answers with the ids and names of the game's skins.
  void FetchAvailableSkins(const std::string& frontendUrl,
                           Callback<const std::vector<std::pair<std::string, std::string>>&> completed);
};

}  // namespace qs::script_rendering
