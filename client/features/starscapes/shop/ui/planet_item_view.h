#pragma once

#include <cstdint>
#include <memory>

#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/features/starscapes/data/star.h"
#include "client/features/starscapes/shop/ui/planet_material_generator.h"
#include "client/gui/views/reusable_view_provider.h"
#include "client/gui/widgets/base_container_item.h"
#include "client/gui/widgets/outside_touch_detector.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::starscapes {

enum class PlanetViewState { AbleToUnlock, Unlocked, UnableToUnlock };

// Offers gems to a player who has too few for a planet.
class PlanetCardTooltip final : public Component {
 public:
  Event<> ViewDeselected;  // the player touched something else
  Event<> BuyGemsButtonClicked;

 private:
  void OnCreated() override;
  void OnEnabled() override { _outsideTouch->SetAsSelected(); }

  Ref<Button> _buyGemsButton{"_buyGemsButton"};
  Sibling<widgets::DeselectHandler> _menu;
  Sibling<widgets::OutsideTouchDetector> _outsideTouch;
};

// A card of the planet shop, with one planet.
class PlanetItemView final : public widgets::BaseContainerItem, public views::IReusableView {
 public:
  static constexpr float TooltipSeconds = 3;

  Event<std::shared_ptr<Planet>> PlanetBuyButtonClicked;
  Event<> BuyGemsButtonClicked;

  void Initialise() override {}
  void Dispose() override;

  void ConfigurePlanet(std::shared_ptr<Planet> planet);
  const std::shared_ptr<Planet>& GetPlanet() const { return _planet; }
  // A planet that was bought meanwhile stays bought.
  void SetGems(std::int64_t gems);
  // Only a planet that the player can buy has an interactable button.
  void SetInteractivity(bool isInteractable);
  PlanetViewState State() const { return _state; }

  // Completes when the animation of the purchase has ended. Call it before the purchase.
  Task<> WaitForPurchaseAnimation();
  Vector3 GetUncollectedOrbSpawnPosition() const { return _uncollectedOrbNotificationSpawnPosition->Position(); }

 private:
  void OnCreated() override;
  void OnDisabled() override;
  void OnStatusUpdated(const Planet&) { SetState(PlanetViewState::Unlocked); }
  void SetState(PlanetViewState state);
  void ShowTooltip();
  void HideTooltip();
  Routine HideTooltipLater();

  Ref<Animator> _animator{"_animator"};
  Ref<rewards::RewardsListView> _rewardsListView{"_rewardsListView"};
  RefList<Text> _prices{"_prices"};
  Ref<Button> _purchaseButton{"_purchaseButton"};
  Ref<Button> _lockedPurchaseButton{"_lockedPurchaseButton"};
  Ref<PlanetCardTooltip> _tooltip{"_tooltip"};
  Ref<PlanetMaterialGenerator> _planetImage{"_planetImage"};
  Ref<RectTransform> _uncollectedOrbNotificationSpawnPosition{"_uncollectedOrbNotificationSpawnPosition"};

  std::shared_ptr<Planet> _planet;
  PlanetViewState _state = PlanetViewState::AbleToUnlock;
  RoutineHandle _tooltipTimeout;
};

class PlanetItemViewProvider final : public views::ReusableViewProvider<PlanetItemView> {};

}  // namespace qs::starscapes
