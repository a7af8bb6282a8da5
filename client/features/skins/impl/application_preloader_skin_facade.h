#pragma once

#include <string>

#include "base/container.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/assets/application_preloader_skin_facade.h"

namespace qs::skins {

class ApplicationPreloaderSkinFacade final : public Object, public assets::IApplicationPreloaderSkinFacade {
 public:
  std::string GetLoadingScreenNameWithPath() override {
    std::string path;
    _store.GetValueWithKey(kBundleNameWithPathKey, path);
    return path;
  }
  void CacheTemplateSkinName(const std::string& bundlePath) override {
    _store.AddOrUpdateKeyAndValue(kBundleNameWithPathKey, bundlePath);
  }
  void ClearCachedTemplateSkinName() override { _store.RemoveKey(kBundleNameWithPathKey); }

  bool GetPreloaderLoadAttemptedStatus() override { return _store.ContainsKey(kLoadAttemptedKey); }
  void SetPreloaderBundleLoadAttemptedStatus() override { _store.AddOrUpdateKeyAndValue(kLoadAttemptedKey, 1); }
  void ResetPrelaoderBundleLoadAttemptedStatus() override { _store.RemoveKey(kLoadAttemptedKey); }

 private:
  static constexpr const char* kBundleNameWithPathKey = "ApplicationPreloaderBundleName";
  static constexpr const char* kLoadAttemptedKey = "ApplicationPrelaoderLoadAttemptedKey";  // devices have it spelt so

  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
};

}  // namespace qs::skins
