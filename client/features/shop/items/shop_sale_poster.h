#pragma once

#include <memory>

#include "client/features/shop/items/shop_banner.h"
#include "client/gui/widgets/base_display_timer.h"
#include "engine/ui/image.h"

namespace qs::shop {

class IShopTabSaleData;

// Tells of a sale, and how long it lasts.
class ShopSalePoster final : public Component, public IShopBanner {
 public:
  // Compared as a double, so a tenth of the time left still counts as close to the end.
  static constexpr float CloseToEndTimerThreshold = 0.1f;

  Ref<GameObject> Poster{"_poster"};
  Ref<GameObject> TimersContainer{"_timersContainer"};
  Ref<GameObject> NormalTimer{"_normalTimer"};
  Ref<GameObject> CloseToEndTimer{"_closeToEndTimer"};
  Ref<GameObject> DefaultImageSmall{"_defaultImageSmall"};
  Ref<GameObject> DefaultImageBig{"_defaultImageBig"};
  RefList<widgets::BaseDisplayTimer> Timers{"_timers"};
  Ref<RawImage> Picture{"_image"};

  bool IsAvailable() const override { return _isAvailable; }
  void SetCurrentBannerState(bool isBig) override { _isBig = isBig; }
  void Show() override;
  void Hide() override;

  void SetupPosters(std::shared_ptr<IShopTabSaleData> sale);
  void RemoveSale() { _isAvailable = false; }

  void OnUpdate(float seconds) override;

 private:
  std::shared_ptr<IShopTabSaleData> _sale;
  bool _isAvailable = false;
  bool _isBig = false;
};

}  // namespace qs::shop
