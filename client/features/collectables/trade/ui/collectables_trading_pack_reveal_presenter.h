/*
 * Declares the view and presenter that come between a trade and the reveal of its cards. The
 * presenter hands its payload, the box tier, to the view. The view answers with an event when the
 * opening clip is over, and the presenter then opens the next view.
 */
#pragma once

#include <memory>

#include "client/features/collectables/cards/collectables_sub_state_presenter.h"
#include "client/features/collectables/trade/ui/collectables_trading_pack_item_view.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/tween.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::collectables {

class CollectablesTradingPackRevealView final : public views::RootView {
 public:
  Event<> TradingPackOpened;

  Asset<CollectablesTradingPackItemViewProvider> PackViews{"_tradingPackItemViewProvider"};
  Ref<GameObject> PackContainer{"_tradingPackItemViewContainer"};
  Ref<ClipPlayer> OpeningAnimation{"_tradingPackItemAnimation"};

  void SetupView(const BoxTier& pack);
  void Dispose() override;

 private:
  // The pending call that raises TradingPackOpened, kept so that Dispose can cancel it.
  Tween _opening;
};

// The pack that a trade has brought opens. Then the player reveals its cards.
class CollectablesTradingPackRevealPresenter final
    : public CollectablesSubStatePresenter<CollectablesTradingPackRevealView>,
      public views::IPayloadReceiver<std::shared_ptr<BoxTier>> {
 public:
  void SetPayload(std::shared_ptr<BoxTier> pack) override { _pack = std::move(pack); }
  void Initialize() override;

 private:
  void OpenCardsReveal();

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  // Initialize dereferences it, so SetPayload must come first, with a pack that is not null.
  std::shared_ptr<BoxTier> _pack;
};

}  // namespace qs::collectables
