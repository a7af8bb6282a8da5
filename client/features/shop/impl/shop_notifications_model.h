/*
 * Offers the shop random notification messages, read from a file that is requested when init data
 * arrives. Initialize has to run first, as it makes the subscription that sets off the loading.
 * Callers can ask at any time, since missing messages are an ordinary state.
 */
#pragma once

#include <memory>
#include <string>

#include "api/init/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "base/token_source_utils.h"
#include "client/core/wiring/model.h"
#include "client/features/shop/impl/shop_notifications_data.h"
#include "client/features/shop/shop_notifications_model.h"

namespace qs::app {
// Declarations are enough here, because the class holds only references to these types.
class IABTestModel;
class IFeatureFlagsModel;
}  // namespace qs::app
namespace qs::assets {
class IAssetBundlesService;
class ILocalizationAssetService;
}  // namespace qs::assets
namespace qs::network {
class IDataRouterService;
}

namespace qs::shop {

// The messages are in a file that the backend lists among the lobby's components.
class ShopNotificationsModel final : public Model, public IShopNotificationsModel {
 public:
  void Initialize() override;
  void Reset() override;

  bool AreNotificationsEnabled() const override;
  // Returns nullopt without messages. It checks neither the experiment nor the feature flag;
  // AreNotificationsEnabled does.
  std::optional<ShopNotificationMessagePayload> GetNotificationMessage() override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  Task<> LoadMessages(std::string path, CancellationToken cancellation);

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  assets::IAssetBundlesService& _cachedFiles = Inject<assets::IAssetBundlesService>();
  assets::ILocalizationAssetService& _files = Inject<assets::ILocalizationAssetService>();
  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
  app::IFeatureFlagsModel& _featureFlags = Inject<app::IFeatureFlagsModel>();

  ShopNotificationsData _data;
  // Belongs to the latest load; new init data renews it and Reset destroys it.
  TokenSourceUtils::Source _request;
};

}  // namespace qs::shop
