/*
 * Declares the screen that holds the timer, the payment tile and the objectives list, and that
 * carries signals between the last two. The tile is created at run time, so CreatePaymentTile has
 * to run before PaymentTile is used. Popup events go from the tile to the objectives, and close
 * requests from either end in OnCloseButtonClick.
 */
#pragma once

#include "client/features/fly_ins/animation_target_definition.h"
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_objectives_subview.h"
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_payment_tile_view.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/verbose_timer.h"

namespace qs::skins {
class IFeatureSkinAssetProvider;
}

namespace qs::missions {

// The pack's screen: the time left, the payment tile and the objectives.
class MissionProgressPackMainView final : public views::BaseClosableView {
 public:
  // The key under which the VIP tile's skin is looked up.
  static constexpr const char* PaymentTileFeatureSkinName = "progressionpackpaymenttile";

  Ref<widgets::VerboseTimer> Timer{"_timer"};
  Ref<GameObject> PaymentDisclaimer{"_paymentDisclaimer"};
  Ref<RectTransform> PaymentTileContainer{"_paymentTileContainer"};
  // Serves as the fallback tile, and its name identifies the asset for which a skin is sought.
  TemplateRef<MissionProgressPackPaymentTileView> DefaultPaymentTile{"_defaultPaymentTileTemplate"};
  Ref<MissionProgressPackObjectivesSubview> Objectives{"_objectivesSubview"};
  Record<effects::AnimationTargetDefinition> DiamondTarget{"_diamondAnimationTarget"};

  void Initialize() override;

  // VIP players have a tile of their own, if its skin is loaded.
  void CreatePaymentTile(bool isVipPlayer, skins::IFeatureSkinAssetProvider& skins);
  void UpdateTime(TimeSpan timeLeft);
  const effects::AnimationTargetDefinition& GetCurrencyAnimationTargetDefinition() const { return *DiamondTarget; }
  MissionProgressPackPaymentTileView& PaymentTile() const { return *_paymentTile; }

 private:
  void OnUpperPopupOpened() { Objectives->OnUpperPopupOpened(); }
  void OnUpperPopupClosed() { Objectives->OnUpperPopupClosed(); }
  void OnCloseViewInitiated() { OnCloseButtonClick(); }

  // Set by CreatePaymentTile, and empty before that.
  Handle<MissionProgressPackPaymentTileView> _paymentTile;
};

}  // namespace qs::missions
