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
  DeepLinkProvider();

  void Initialize() override;

  Parameters GetDeepLink(const std::string& feature) const override;
  void ConsumeFeature(const std::string& feature) override;
  const Parameters& GetDeepLink() const override;
  void ConsumeKeys(const std::vector<std::string>& keys) override;
  // Keeps what arrives between a soft restart and the next init data until then, because the former run would still
  // react to it.
  void AddDeepLink(const Parameters& parameters) override;
  void Clear() override;

 private:
  void OnPublished(const std::shared_ptr<const DeepLinkInfo>& link);
  void OnInitData();

  std::map<std::string, Parameters> _deepLinksByFeature;  // always has the generic entry
  std::vector<Parameters> _keptLinks;                     // arrived during a restart
  bool _isRestarting = false;
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
};

}  // namespace qs::marketing
