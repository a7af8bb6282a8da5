/*
 * Loads the bottom bar's features and offers from the backend and falls back on a built-in list of
 * features. Startup sends the request, and its outcome goes to ProcessModuleData or
 * OnRequestFailed. The built-in list passes through ProcessModuleData as well, so listeners hear
 * OnUpdated for it just as for a real answer.
 */
#include "client/features/lobby/bottom_bar/impl/lobby_bottom_bar_model.h"

#include "api/lobby_modules/client.h"
#include "api/lobby_modules/records.h"
#include "base/promise_bridge.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"

namespace qs::lobby {
namespace {

constexpr const char* kFeaturesModule = "bottom_bar_features";
constexpr const char* kOffersModule = "bottom_bar_offers";

std::shared_ptr<api::lobby_modules::ILobbyModulesResponse> CreateDefaultFeatures() {
  using namespace api::lobby_modules;
  const auto features = std::make_shared<LobbyModule>();
  features->InternalName = kFeaturesModule;
  for (const char* name : {"Starscapes", "Collectables", "ZarnelStrikes"}) {
    const auto item = std::make_shared<LobbyModuleData>();
    // The size before the push gives ids from 1: Starscapes gets 1, Collectables 2 and
    // ZarnelStrikes 3.
    item->Id = static_cast<int>(features->Data.size()) + 1;
    item->Name = name;
    features->Data.push_back(item);
  }
  const auto response = std::make_shared<LobbyModulesResponse>();
  response->LobbyModules.push_back(features);
  return response;
}

}  // namespace

void LobbyBottomBarModel::Reset() {
  _features.DeleteModules();
  _offers.DeleteModules();
  _displayBottomBar.Set(true);
}

void LobbyBottomBarModel::Startup() {
  // Cleared before the request goes out, so that CatchUp does not ask again while the answer is
  // pending.
  _hasFailed = false;
  ToPromise(_api.LobbyModulesGet())
      ->Fail({this, &LobbyBottomBarModel::OnRequestFailed})
      ->Then({this, &LobbyBottomBarModel::ProcessModuleData});
}

void LobbyBottomBarModel::CatchUp() {
  if (_hasFailed) Startup();
}

void LobbyBottomBarModel::ProcessModuleData(Response response) {
  if (!response) return OnRequestFailed(std::make_exception_ptr(Exception("The lobby modules response is empty")));
  _features.DeleteModules();  // the built-in ones
  for (const auto& each : response->LobbyModules) {
    // Modules for other places are skipped. Several modules with the same internal name are
    // merged, because their items go into the same processor.
    if (!each || (each->InternalName != kFeaturesModule && each->InternalName != kOffersModule)) continue;
    LobbyModuleProcessor& processor = each->InternalName == kFeaturesModule ? _features : _offers;
    for (const auto& item : each->Data) {
      if (item) processor.ConfigueModule(item);
    }
  }
  OnUpdated();
}

void LobbyBottomBarModel::OnRequestFailed(std::exception_ptr failure) {
  if (IsCancellation(failure)) return;  // by a soft restart, which asks again
  const auto error = errors::BottomBarError::LobbyModulesApiError().CloneWithException(
      std::make_exception_ptr(Exception(MessageOf(failure))));
  _errorReporter.ReportNewRelicHandledException(error, errors::ErrorSeverity::Silent);
  _hasFailed = true;
  // If features are already listed, a failed retry leaves them alone and raises no OnUpdated, so
  // the bar is not built again. _hasFailed stays true even with the built-in list in place, which
  // lets CatchUp ask again.
  if (_features.GetEnabledModuleNames().empty()) ProcessModuleData(CreateDefaultFeatures());
}

}  // namespace qs::lobby
