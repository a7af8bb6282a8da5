#pragma once

#include <exception>
#include <memory>
#include <string>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "base/task.h"
#include "engine/scene/game_object.h"

namespace qs::assets {
class FeatureSkinPlaceholder;
class IAssetBundlesService;
class IFeatureSkinsModel;
}  // namespace qs::assets
namespace qs::errors {
class IErrorReporter;
}

namespace qs::views {

// A skin failed: the default look stands in, and the player isn't told.
void ReportSkinFailure(const std::exception_ptr& failure, const std::string& featureName,
                       errors::IErrorReporter& errorReporter);

// Puts the parts of skins into the places that one view has for them.
class FeatureSkinPlaceholderHelper final : public Object {
 public:
  FeatureSkinPlaceholderHelper(assets::IFeatureSkinsModel& featureSkins, assets::IAssetBundlesService& assetBundles,
                               errors::IErrorReporter& errorReporter)
      : _featureSkins(featureSkins), _assetBundles(assetBundles), _errorReporter(errorReporter) {}

  // Ends when the skins of all places are loaded, or failed.
  Task<> LoadPlaceholderTemplates(std::shared_ptr<GameObject> viewTemplate, CancellationToken token = {});
  // What the view has there itself stays beside them.
  void PopulatePlaceholdersWithSkins(GameObject& instance) const;

 private:
  Task<> LoadPlaceholder(std::string featureName, std::string componentName, std::string uniqueName,
                         CancellationToken token);

  assets::IFeatureSkinsModel& _featureSkins;
  assets::IAssetBundlesService& _assetBundles;
  errors::IErrorReporter& _errorReporter;
  std::unordered_map<std::string, std::shared_ptr<GameObject>> _skins;  // by the placeholders' unique names
  std::unordered_set<std::string> _started;
};

}  // namespace qs::views
