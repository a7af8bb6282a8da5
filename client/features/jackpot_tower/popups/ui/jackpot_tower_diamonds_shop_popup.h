/*
 * Declares the diamond shop in three layers: a card for one product, the view that owns the cards,
 * and the presenter that talks to the store. Events carry the chosen product upwards, and
 * Configure calls carry the catalog down. Neither the card nor the view knows the store model.
 */
#pragma once

#include <memory>
#include <vector>

#include "base/task.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "engine/ui/text.h"

namespace qs::payments {
// A declaration is enough, as products are only held by shared pointer or passed by reference
// here.
class StoreProduct;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::jackpot_tower {

class JackpotTowerStoreModel;

class JackpotTowerDiamondProductItem final : public Component {
 public:
  // Carries the product given to Configure, so listeners need not know which card was tapped.
  Event<std::shared_ptr<payments::StoreProduct>> OnPurchaseClicked;

  Ref<Text> DiamondsCountText{"_diamondsCountText"};
  Ref<Button> PurchaseButton{"_purchaseButton"};
  Ref<Text> PriceText{"_priceText"};
  // A template may leave out the optional parts; test these references before using them.
  Ref<GameObject> BestValueBadge{"_bestValueBadge", Presence::Optional};
  Ref<GameObject> MostPopularBadge{"_mostPopularBadge", Presence::Optional};
  Ref<GameObject> GoodValuePanel{"_goodValuePanel", Presence::Optional};
  Ref<Text> GoodValueText{"_goodValueText", Presence::Optional};
  Ref<Text> OldAmountText{"_oldAmountText"};

  void Configure(const std::shared_ptr<payments::StoreProduct>& product, bool isPaymentDisabled);

 private:
  void ConfigureBadges(const payments::StoreProduct& product);
};

class JackpotTowerDiamondsShopPopup final : public views::BaseClosableView {
 public:
  Event<std::shared_ptr<payments::StoreProduct>> OnProductPurchasedClicked;

  RefList<JackpotTowerDiamondProductItem> ProductItems{"_productItems"};
  Ref<GameObject> MainPanel{"_mainPanel"};

  // The template has a few cards. Those without a product are hidden, and products without a card are not on offer.
  void Configure(const std::vector<std::shared_ptr<payments::StoreProduct>>& products, bool isPaymentDisabled);

 private:
  // Hides the main panel and connects the cards once, before any product is known.
  void OnCreated() override;
};

// Sells diamonds without leaving the tower.
class JackpotTowerDiamondShopPopupPresenter final : public views::BaseClosablePresenter<JackpotTowerDiamondsShopPopup> {
 public:
  void Initialize() override;

 private:
  // Loads the catalogs first and touches the view only if the popup is still open.
  Task<> ConfigureView();
  void OnProductPurchaseClicked(std::shared_ptr<payments::StoreProduct> product);
  // Takes no token: a purchase under way is followed to its end even if the shop closes.
  Task<> Buy(std::shared_ptr<payments::StoreProduct> product);

  JackpotTowerStoreModel& _store = Inject<JackpotTowerStoreModel>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
};

}  // namespace qs::jackpot_tower
