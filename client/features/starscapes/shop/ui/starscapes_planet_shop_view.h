#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/core/audio/audio_config.h"
#include "client/features/starscapes/shop/starscapes_top_bar_widget_view.h"
#include "client/features/starscapes/shop/ui/planet_item_view.h"
#include "client/gui/views/closable_view.h"
#include "engine/ui/scroll_view.h"

namespace qs::starscapes {

// Returns the planet to scroll to: the first that the player can buy, or else the first that he lacks. Null if he has
// them all.
std::shared_ptr<Planet> ChoosePlanetToFocus(const PlanetList& planets, std::int64_t gems);

// The planets of one star, for sale.
class StarscapesPlanetShopView final : public views::BaseClosableView {
 public:
  Event<std::shared_ptr<Planet>> PurchasePlanetClicked;
  Event<> BuyGemsButtonClicked;
  Event<> ZarnelButtonClicked;

  Asset<audio::AudioConfig> PlanetPurchasedSound{"PlanetPurchasedSound", Presence::Optional};

  void Initialize() override;

  void ShowPlanets(std::int64_t gems, const PlanetList& planets);
  // Also switches the buttons of the planets on that the player can buy.
  void UpdatePlanets(std::int64_t gems);
  void SetButtonsInteractableStatus(bool isInteractable);
  // Null if the shop doesn't show the planet.
  PlanetItemView* FindCard(const Planet& planet) const;

 private:
  void OnZarnelClicked();
  void ScrollToPlanet(const std::shared_ptr<Planet>& planet);

  Ref<Button> _miniGameButton{"_miniGameButton"};
  Ref<Button> _zarnelButton{"_zarnelButton"};
  Ref<PlanetItemViewProvider> _planetItemViewProvider{"_planetItemViewProvider"};
  Ref<ScrollView> _scrollRect{"_scrollRect"};
  Ref<StarscapesTopBarWidgetView> _starscapesTopBarWidgetView{"_starscapesTopBarWidgetView"};

  std::vector<PlanetItemView*> _cards;
};

}  // namespace qs::starscapes
