/*
 * Loads the file of shop notifications that the init data points to and hands out random messages
 * from it. OnInitData finds the file and starts LoadMessages, which replaces _data; the public
 * methods read only what is there. Until a first load has brought messages, notifications count as
 * disabled.
 */
#include "client/features/shop/impl/shop_notifications_model.h"

#include "api/assets/records.h"
#include "api/init/records.h"
#include "base/format.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/named_records.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/localization_asset_service.h"
#include "client/core/network/data_router.h"
#include "engine/device/random.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::shop {
namespace {

constexpr const char* kLobbyComponentName = "Real_Time_Shop_Notifications";

template <class T>
const T& PickFrom(const std::vector<T>& list) {
  // The list must not be empty, since there would be no element to refer to.
  return list[Platform::Get<IRandom>().Integer(0, static_cast<int>(list.size()))];
}

}  // namespace

void ShopNotificationsModel::Initialize() {
  _dataRouter.Subscribe<api::init::IInitData>({this, &ShopNotificationsModel::OnInitData});
}

void ShopNotificationsModel::Reset() {
  TokenSourceUtils::Destroy(_request);
  _data = {};
}

void ShopNotificationsModel::OnInitData(const std::shared_ptr<api::init::IInitData>& data) {
  if (!data->LobbyComponentsJson) return;
  const auto component =
      app::FindNamed(*data->LobbyComponentsJson, &api::assets::LobbyComponentJson::ComponentName, kLobbyComponentName);
  // Init data without a usable file returns before _data is touched, so messages from an earlier
  // load stay.
  if (!component || !component->ComponentAsset || component->ComponentAsset->AssetFiles.empty()) return;
  const auto& file = *component->ComponentAsset->AssetFiles.front();
  // A file with the name "messages" and the type "csv" is looked up as "messages.csv" under the
  // root path.
  LoadMessages(JoinPath(component->ComponentAsset->RootPath, Format("{0}.{1}", file.Name, file.Type)),
               TokenSourceUtils::Renew(_request))
      .Ignore();
}

Task<> ShopNotificationsModel::LoadMessages(std::string path, CancellationToken cancellation) {
  const std::string text =
      co_await _files.RequestAssetAsync(kLobbyComponentName, std::move(path), true, std::move(cancellation));
  // Stored before the check, so a file broken halfway still provides the messages ahead of the
  // break. Only its cached copy is given up.
  _data = ShopNotificationsData::Parse(text);
  // The file has no checksum, so the cache would keep a corrupt one for good.
  if (!_data.IsIntact) _cachedFiles.DeleteOldAssetBundles(kLobbyComponentName, {});
}

bool ShopNotificationsModel::AreNotificationsEnabled() const {
  return app::ShopNotificationsAbExperiment::AreShopNotificationsEnabled(_abTests.ABTests()) &&
         _featureFlags.IsFeatureEnabled(app::FeatureFlags::ShowNotificationInShop) &&
         !_data.ShopNotificationMessages.empty();
}

std::optional<ShopNotificationMessagePayload> ShopNotificationsModel::GetNotificationMessage() {
  if (_data.ShopNotificationMessages.empty()) return {};
  const ShopNotificationMessage& message = PickFrom(_data.ShopNotificationMessages);
  return ShopNotificationMessagePayload{message.NotificationMessageFormat, PickFrom(message.MessageValues)};
}

}  // namespace qs::shop
