/*
 * Holds what the bottom bar is to offer and whether it is displayed. Queries are answered from two
 * LobbyModuleProcessor members, one for features and one for offers, which stay empty until a
 * request made by Startup has ended. Listeners learn of changes through the interface's events and
 * the bindable display flag.
 */
#pragma once

#include <exception>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/lobby/bottom_bar/impl/lobby_module_processor.h"
#include "client/features/lobby/bottom_bar/lobby_bottom_bar_model.h"

namespace qs::api::lobby_modules {
class ILobbyModulesApi;
}
namespace qs::errors {
class IErrorReporter;
}

namespace qs::lobby {

class LobbyBottomBarModel final : public Model, public ILobbyBottomBarModel {
 public:
  // Empties both lists without raising OnUpdated and sends no request; that is left to Startup.
  void Reset() override;

  void Startup() override;
  // Asks again if the built-in list is in use.
  void CatchUp();

  LobbyModuleProcessor::Item GetFeatureData(const std::string& featureName) const override {
    return _features.GetModuleData(featureName);
  }
  std::vector<std::string> GetFeatureNames() const override { return _features.GetEnabledModuleNames(); }
  std::vector<std::string> GetOfferNames() const override { return _offers.GetEnabledModuleNames(); }
  // Being listed is what counts as enabled; nothing in the item itself is consulted.
  bool IsFeatureEnabled(const std::string& featureName) const override {
    return _features.IsModuleEnabled(featureName);
  }

  void ReloadFeatureButtons() override { OnReloadFeatureButtons(); }
  void SetBottomBarDisplayStatus(bool isShown) override { _displayBottomBar.Set(isShown); }
  collections::IBindableProperty<bool>& DisplayBottomBar() override { return _displayBottomBar; }

 private:
  using Response = std::shared_ptr<api::lobby_modules::ILobbyModulesResponse>;

  // Treats a null response as a failed request.
  void ProcessModuleData(Response response);
  void OnRequestFailed(std::exception_ptr failure);

  api::lobby_modules::ILobbyModulesApi& _api = Inject<api::lobby_modules::ILobbyModulesApi>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  collections::MutableBindableProperty<bool> _displayBottomBar{true};
  LobbyModuleProcessor _features;
  LobbyModuleProcessor _offers;
  // Set by a failed request and cleared by the next Startup.
  bool _hasFailed = false;
};

}  // namespace qs::lobby
