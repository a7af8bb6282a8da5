/*
 * Declares the view of one offer in the menu and the asset that creates such views from templates.
 * The creator passes banner data to the view, which shows the time and raises its click event for
 * a presenter to handle.
 */
#pragma once

#include <memory>

#include "api/crm/forward.h"
#include "client/features/offers/deals_menu/crm_banner_data.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/verbose_timer.h"
#include "engine/assets/data_asset.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::offers {

// An offer in the open menu.
class DealsMenuItemView final : public views::SubView {
 public:
  Event<> DealsMenuItemClicked;  // at most once

  Ref<GameObject> TimerContainer{"_timerContainer"};
  RefList<widgets::VerboseTimer> Timers{"_timers"};
  Ref<Animator> ItemAnimator{"_animator"};
  Ref<Animator> BadgeAnimator{"_badgeAnimator"};
  Ref<Button> OfferButton{"_offerButton"};

  // Call it before the view is added to its screen.
  void SetData(std::shared_ptr<CrmBannerData> offer);
  // Needs SetData first, because _offer is null until then.
  std::shared_ptr<crm::ICrmItem> CrmItem() const { return _offer->CrmItem(); }
  void SetUnreadNotificationBadge(bool isEnabled) { BadgeAnimator->SetBool("HasUnreadEvents", isEnabled); }

 private:
  void ShowTime(TimeSpan remaining);
  void OnAboutToExpire() { ItemAnimator->SetTrigger("LowTimer"); }
  void OnExpired();
  void OnClicked();

  // Shared ownership keeps the banner data alive for as long as the view shows it.
  std::shared_ptr<CrmBannerData> _offer;
};

// Pairs one UI element type with the template used for offers of that type.
struct DirectDealsMenuItem {
  Setting<api::crm::CrmUiElementType> DirectOfferType{"DirectOfferType"};
  TemplateRef<DealsMenuItemView> Item{"DealsMenuItemView"};
};

// Searches the direct items first. Offers without a match get the web store template if they have
// an app charge URL target, otherwise the sales template.
class DealsMenuItemProvider final : public DataAsset {
 public:
  RecordList<DirectDealsMenuItem> DirectItems{"_directDealsMenuItems"};  // for offers that lead to one feature
  TemplateRef<DealsMenuItemView> SalesItem{"_salesDealsMenuItem"};
  TemplateRef<DealsMenuItemView> WebStoreItem{"_dtcDealsMenuItem"};

  DealsMenuItemView& CreateDealsMenuItem(GameObject& parent, const crm::ICrmItem& item) const;
};

}  // namespace qs::offers
