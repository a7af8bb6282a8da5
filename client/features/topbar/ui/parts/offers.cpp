/*
 * Shows the shop's offers on the bar: a running sale with its countdown, and the drip package.
 * Sale takes its data from the shop model on each update and holds on to it, so that clock ticks
 * can work out the time left without asking the model again. SaleItem has no display of its own
 * and tells the sales model when the player's items change.
 */
#include "client/core/app/time_manager.h"
#include "client/features/rewards/allocated_items/allocated_items_model.h"
#include "client/features/shop/drip_package_model.h"
#include "client/features/shop/shop_sales_model.h"
#include "client/features/topbar/ui/top_bar_part.h"

namespace qs::topbar {
namespace {

using rewards::IAllocatedItemsModel;
using shop::IDripPackageModel;
using shop::IShopSalesModel;

// An expired sale stays on the button until the shop model updates it.
class Sale final : public TopBarPart {
  void Start() override {
    _sales.SalesUpdated += {this, &Sale::Refresh};
    _time.TimeChanged += {this, &Sale::OnTimeChanged};
    Refresh();
  }

  void Refresh() {
    const bool hasSale = _sales.HasAnySale();
    const auto sale = _sales.SaleData();
    // Also guards the dereference below: it is true only if there is sale data.
    const bool hasTimeEnd = hasSale && sale && sale->HasTimeEnd();
    View().UpdateSalesStatus(hasSale, hasTimeEnd);

    const TimeSpan left = hasTimeEnd ? sale->TimeToSaleEnd() : TimeSpan();
    // A sale without an end has a rest of zero and lands here too, so its status shows without a
    // countdown.
    if (left <= TimeSpan()) return StopCountdown();
    _countedDown = sale;
    View().SetSaleTimer(left);
  }

  void OnTimeChanged(float) {
    if (!_countedDown) return;
    const TimeSpan left = _countedDown->TimeToSaleEnd();
    // At exactly zero the timer still shows 0 and the countdown goes on. The first tick below zero
    // stops it.
    if (left < TimeSpan()) return StopCountdown();
    View().SetSaleTimer(left);
  }

  void StopCountdown() {
    // Cleared so that later ticks return at once, until Refresh finds a sale with time left.
    _countedDown = nullptr;
    View().SetSaleTimer(TimeSpan());
  }

  std::shared_ptr<shop::IShopTabSaleData> _countedDown;
  IShopSalesModel& _sales = Inject<IShopSalesModel>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
};

// One of the player's items may set the sale's duration.
class SaleItem final : public TopBarPart {
  void Start() override {
    _items.OnItemsUpdated += {this, [this] { _sales.UpdateAllocatedItemSaleData(); }};
  }

  IAllocatedItemsModel& _items = Inject<IAllocatedItemsModel>();
  IShopSalesModel& _sales = Inject<IShopSalesModel>();
};

class DripPackage final : public TopBarPart {
  void Start() override {
    _packages.DripPackageChanged += {this, &DripPackage::Refresh};
    Refresh();
  }

  void Refresh() {
    const auto package = _packages.CurrentDripPackage();
    // Without a package both values are false, and IsReadyToCollect is not called.
    View().UpdateDripPackageStatus(package != nullptr, package && package->IsReadyToCollect());
  }

  IDripPackageModel& _packages = Inject<IDripPackageModel>();
};

}  // namespace

void AddOffers(TopBarParts& parts) {
  parts.Add<Sale>();
  parts.Add<SaleItem>();
  parts.Add<DripPackage>();
}

}  // namespace qs::topbar
