/*
 * Declares a popup view that holds nothing but its widgets: a click on the button comes out as an
 * event, and the icon and the item count go in through Configure.
 */
#pragma once

#include <memory>

#include "client/gui/views/root_view.h"
#include "client/gui/widgets/downloadable_image.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"

namespace qs::store {

class LiveOpsPaymentResumptionCompletePopUpView final : public views::RootView {
 public:
  Event<> ClaimClicked;

  Ref<Button> ClaimButton{"_claimButton"};
  Ref<widgets::Localizable> ItemsAwarded{"_itemsAwarded"};
  Ref<widgets::DownloadableImage> EventIcon{"_eventIcon"};

  void Initialize() override;

  // The icon may be null.
  void Configure(std::shared_ptr<assets::ICachedTexture> eventIcon, int numberOfItems);
};

}  // namespace qs::store
