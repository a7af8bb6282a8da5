/*
 * Stores link parameters in one map, keyed by the feature they are for, with those that name no
 * feature under a reserved key. Links come in through a direct call or from the data router, and
 * stay until they are consumed or reset.
 */
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/marketing/deep_link_provider.h"

namespace qs::network {
class IDataRouterService;
}

namespace qs::marketing {

struct DeepLinkInfo;

class DeepLinkProvider final : public Model, public IDeepLinkProvider {
 public:
  static constexpr const char* FeatureParameter = "feature";
  static constexpr const char* GenericDeepLinksKey = "generic";

  // Creates the generic entry before anyone can ask for it. The qualified call makes plain that no
  // virtual dispatch takes place in a constructor.
  DeepLinkProvider() { DeepLinkProvider::Reset(); }

  void Initialize() override;
  void Reset() override;

  bool HasDeepLink() const override { return !_deepLinksByFeature.empty(); }
  Parameters GetDeepLink(const std::string& feature) const override;
  void ConsumeFeature(const std::string& feature) override;
  // Throws if the generic entry is missing, so no method may leave the map without it. The
  // reference points into the map, so a caller who needs the values after a later change has to
  // copy them.
  const Parameters& GetDeepLink() const override { return _deepLinksByFeature.at(GenericDeepLinksKey); }
  void ConsumeKeys(const std::vector<std::string>& keys) override;
  void AddDeepLink(const Parameters& parameters) override;

 private:
  void OnPublished(const std::shared_ptr<const DeepLinkInfo>& link);

  std::map<std::string, Parameters> _deepLinksByFeature;  // always has the generic entry
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
};

}  // namespace qs::marketing
