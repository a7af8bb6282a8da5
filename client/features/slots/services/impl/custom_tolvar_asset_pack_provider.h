/*
 * Starts the read at initialization and lets others wait for it. Initialize does not wait for
 * Load, so the getters may still give false and an empty id until the task from
 * WaitForConfigLoading has completed.
 */
#pragma once

#include "base/completion_source.h"
#include "base/container.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/wiring/model.h"
#include "client/features/slots/tolvar/custom_tolvar_asset_pack_provider.h"

namespace qs::slots {

// Reads the pack's id from gamepack.json, once, and only in a build with the debug console.
class CustomTolvarAssetPackProvider final : public Model, public tolvar::ICustomTolvarAssetPackProvider {
 public:
  void Initialize() override { Spawn(Load()); }

  bool IsOverrideMeridialConfigSupported() const override { return _isOverrideSupported; }
  const std::string& AssetPackId() const override { return _assetPackId; }
  // Completion says only that the attempt is over; IsOverrideMeridialConfigSupported tells whether
  // a file was read.
  Task<> WaitForConfigLoading() override { return _loaded.GetTask(); }

 private:
  Task<> Load();

  const app::ApplicationConfigurationStorage& _configuration = Inject<app::ApplicationConfigurationStorage>();
  CompletionSource<> _loaded;
  bool _isOverrideSupported = false;
  std::string _assetPackId;
};

}  // namespace qs::slots
