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

// Reports a failed skin silently; the player just sees the default look.
void ReportSkinFailure(const std::exception_ptr& failure, const std::string& featureName,
                       errors::IErrorReporter& errorReporter);

// Fills the skin placeholders of one view.
class FeatureSkinPlaceholderHelper final : public Object {
 public:
  FeatureSkinPlaceholderHelper(assets::IFeatureSkinsModel& featureSkins, assets::IAssetBundlesService& assetBundles,
                               errors::IErrorReporter& errorReporter)
      : _featureSkins(featureSkins), _assetBundles(assetBundles), _errorReporter(errorReporter) {}

  // Completes when the skin of every placeholder has loaded or failed.
  Task<> LoadPlaceholderTemplates(std::shared_ptr<GameObject> viewTemplate, CancellationToken token = {});
  // The placeholders keep their existing children.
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
