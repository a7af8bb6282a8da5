#include "sandbox/backend/asset_bundles.h"

namespace qs::sandbox {
namespace {

// A line for each message: the key of its text, and the values of which the shop puts one into it.
constexpr const char* kMessages =
    "POPUP:SHOP_NOTIFICATION_PLAYERS,128-205-341\n"
    "POPUP:SHOP_NOTIFICATION_POPULAR,the heap of coins\n";

// The messages that slide into the open shop.
class ShopNotifications final : public Feature {
 public:
  explicit ShopNotifications(Backend& backend) : Feature(backend) {
    backend.Get<AssetBundles>().OfferComponentFile("Real_Time_Shop_Notifications", "shop_notifications.txt",
                                                   [] { return std::string(kMessages); });
    backend.AddTo("/init", [](const Request&) {
      const JsonObject experiment{{"experiment_name", "shop_notification"}, {"value", "enabled"}};
      const JsonObject flag{{"name", "feature_shop_notifications"}, {"value", "enabled"}};
      return JsonObject{{"ab_testing", JsonArray{experiment}},
                        {"settings", JsonObject{{"feature_flags", JsonArray{flag}}}}};
    });
  }
};

const FeatureOf<ShopNotifications> kShopNotifications;

}  // namespace
}  // namespace qs::sandbox
