/*
 * Stores the parameters of received links until somebody consumes them, sorted by the feature they
 * name. Links come from the attribution service, the data router and direct calls, and all pass
 * through AddDeepLink, which stores them and then raises DeepLinkReceived. During a restart it
 * puts them aside instead, and the next init data sends them through it again.
 */
#include "client/features/marketing/links/impl/deep_link_provider.h"

#include <utility>

#include "api/init/forward.h"
#include "client/core/app/restart_manager.h"
#include "client/core/network/data_router.h"
#include "client/features/marketing/deep_link_info.h"
#include "client/features/marketing/tracking/attribution_service.h"

namespace qs::marketing {
namespace {

constexpr const char* kFeatureParameter = "feature";
constexpr const char* kGeneric = "generic";  // holds what came without a feature

}  // namespace

DeepLinkProvider::DeepLinkProvider() {
  // GetDeepLink() reads the generic entry with at(), which would throw without this.
  DeepLinkProvider::Clear();
  Inject<app::IRestartNotifier>().RestartOccured += {this, [this] { _isRestarting = true; }};
  auto& attribution = Inject<IAttributionService>();
  // Nobody can listen yet, so a listener that comes later has to look at GetDeepLink() for this
  // link.
  if (const auto& link = attribution.LastReceivedDeepLink()) DeepLinkProvider::AddDeepLink(link->DeepLinks);
  attribution.DeepLinkReceived += {this, [this](const DeepLinkInfo& link) { AddDeepLink(link.DeepLinks); }};
}

void DeepLinkProvider::Initialize() {
  _dataRouter.Subscribe<DeepLinkInfo>({this, &DeepLinkProvider::OnPublished});
  _dataRouter.Subscribe<api::init::IInitData>({this, [this](const auto&) { OnInitData(); }});
}

void DeepLinkProvider::Clear() { _deepLinksByFeature = {{kGeneric, {}}}; }

IDeepLinkProvider::Parameters DeepLinkProvider::GetDeepLink(const std::string& feature) const {
  const auto found = _deepLinksByFeature.find(feature);
  return found != _deepLinksByFeature.end() ? found->second : Parameters();
}

const IDeepLinkProvider::Parameters& DeepLinkProvider::GetDeepLink() const { return _deepLinksByFeature.at(kGeneric); }

void DeepLinkProvider::ConsumeFeature(const std::string& feature) {
  _deepLinksByFeature.erase(feature);
  _deepLinksByFeature.try_emplace(kGeneric);  // a link may name "generic" as its feature
}

void DeepLinkProvider::ConsumeKeys(const std::vector<std::string>& keys) {
  for (const std::string& each : keys) _deepLinksByFeature[kGeneric].erase(each);
}

void DeepLinkProvider::AddDeepLink(const Parameters& parameters) {
  if (_isRestarting) return _keptLinks.push_back(parameters);
  const auto feature = parameters.find(kFeatureParameter);
  if (feature != parameters.end()) {
    // Replaces the feature's former link whole, while the other branch merges by key: {a: 1, b: 2}
    // and then {b: 3} leave {a: 1, b: 3}.
    _deepLinksByFeature[feature->second] = parameters;
  } else {
    for (const auto& [key, value] : parameters) _deepLinksByFeature[kGeneric][key] = value;
  }
  DeepLinkReceived();
}

void DeepLinkProvider::OnPublished(const std::shared_ptr<const DeepLinkInfo>& link) {
  if (link) AddDeepLink(link->DeepLinks);
}

void DeepLinkProvider::OnInitData() {
  // Before the loop, or AddDeepLink would put the links aside again. The exchange empties the list
  // first, so a restart that begins during the loop can refill it.
  _isRestarting = false;
  for (const Parameters& each : std::exchange(_keptLinks, {})) AddDeepLink(each);
}

}  // namespace qs::marketing
