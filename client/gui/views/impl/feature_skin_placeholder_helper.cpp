/*
 * Loads the skins for the placeholders in a view template and later instantiates them at the
 * matching placeholders of an instance. LoadPlaceholderTemplates fills _skins, keyed by the
 * placeholders' unique names, and PopulatePlaceholdersWithSkins only reads it, so the loads have
 * to end before an instance is populated. A placeholder without an entry gets nothing. An
 * exception from one skin is reported and does not stop the others.
 */
#include "client/gui/views/feature_skin_placeholder_helper.h"

#include "base/log/kit_log.h"
#include "base/text.h"
#include "base/when_all.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/feature_skin_errors.h"
#include "client/core/assets/feature_skin_placeholder.h"
#include "client/core/assets/feature_skins_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/gui/views/root_view.h"

// Only templates name this class.
template class qs::KnownComponent<qs::assets::FeatureSkinPlaceholder>;

namespace qs::views {
namespace {

using assets::FeatureSkinPlaceholder;

std::vector<FeatureSkinPlaceholder*> FindPlaceholders(const std::vector<GameObject*>& objects) {
  std::vector<FeatureSkinPlaceholder*> all;
  for (const GameObject* each : objects) {
    const auto found = each->GetAllInChildren<FeatureSkinPlaceholder>(Search::All);
    all.insert(all.end(), found.begin(), found.end());
  }
  return all;
}

}  // namespace

void ReportSkinFailure(const std::exception_ptr& failure, const std::string& featureName,
                       errors::IErrorReporter& errorReporter) {
  errors::Error error = assets::FeatureSkinErrors::LoadFeatureSkinError().CloneWithException(failure);
  error.AddMetadata(0, featureName);
  errorReporter.ReportNewRelicHandledException(error, errors::ErrorSeverity::Silent);
}

Task<> FeatureSkinPlaceholderHelper::LoadPlaceholderTemplates(std::shared_ptr<GameObject> viewTemplate,
                                                              CancellationToken token) {
  // The raw pointer stays valid across the await below, because the coroutine holds viewTemplate
  // by value.
  std::vector<GameObject*> templates = {viewTemplate.get()};
  // The search goes through children only, so templates that the view merely lists are added as
  // further roots.
  if (const auto* view = viewTemplate->Get<RootView>()) {
    const auto later = view->GetListOfTemplatesToPreload();
    templates.insert(templates.end(), later.begin(), later.end());
  }
  std::vector<Task<>> loads;
  for (const FeatureSkinPlaceholder* each : FindPlaceholders(templates)) {
    // The loads are collected first and awaited together, so a slow skin does not delay the start
    // of waiting for the next.
    loads.push_back(LoadPlaceholder(each->FeatureName, each->ComponentName, each->UniqueName(), token));
  }
  co_await WhenAll(std::move(loads));
}

Task<> FeatureSkinPlaceholderHelper::LoadPlaceholder(std::string featureName, std::string componentName,
                                                     std::string uniqueName, CancellationToken token) {
  try {
    const std::string path = _featureSkins.GetAssetPathForSkin(featureName, componentName);
    // The path is tested first, so a name without a path is not marked as started and can be tried
    // again later. A name that was marked once is skipped from then on, even if its load failed:
    // two placeholders with the same unique name cause one load.
    if (Trim(path).empty() || !_started.insert(uniqueName).second) co_return;
    kit::Log::Info("Loading feature skin asset: {0} {1} {2}", path, componentName, featureName);
    const auto skin = co_await _assetBundles.LoadAssetAsync<GameObject>(path, token);
    // A null result leaves no entry, so PopulatePlaceholdersWithSkins can dereference each skin
    // that it finds.
    if (skin) _skins[uniqueName] = skin;
  } catch (...) {
    // The try block covers the path lookup as well as the load, so an exception from either ends
    // here and does not reach WhenAll.
    ReportSkinFailure(std::current_exception(), featureName, _errorReporter);
  }
}

void FeatureSkinPlaceholderHelper::PopulatePlaceholdersWithSkins(GameObject& instance) const {
  if (_skins.empty()) return;
  std::vector<GameObject*> objects;
  if (const auto* view = instance.Get<RootView>()) objects = view->GetListOfNonChildTemplateInstances();
  objects.push_back(&instance);
  // The placeholders are collected before the first skin is instantiated, so those inside a newly
  // added skin are not visited.
  for (const FeatureSkinPlaceholder* each : FindPlaceholders(objects)) {
    const auto skin = _skins.find(each->UniqueName());
    if (skin != _skins.end()) Instantiate(*skin->second, &each->Owner());
  }
}

}  // namespace qs::views
