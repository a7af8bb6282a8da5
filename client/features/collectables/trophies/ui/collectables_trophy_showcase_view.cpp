/*
 * Holds a page for every trophy of one season and turns between them. SetupView creates all pages
 * up front and activates the chosen one; an arrow then runs Turn, which hides the current page,
 * shows its neighbour and updates the platform highlight. Initialize has to come before SetupView,
 * because it disables the arrows that SetupView enables.
 */
#include "client/features/collectables/trophies/ui/collectables_trophy_showcase_view.h"

#include "client/features/collectables/collectables_trophies_model.h"
#include "client/features/collectables/collectables_view_assets_manager.h"
#include "client/features/collectables/trophy_data.h"

namespace qs::collectables {

void CollectablesTrophyShowcaseView::Initialize() {
  constexpr float kInitialAlpha = 0.5f;
  BaseClosableView::Initialize();
  NextButton->Clicked += {this, [this] { Spawn(Turn(true)); }};
  PreviousButton->Clicked += {this, [this] { Spawn(Turn(false)); }};
  SetArrowsEnabled(false);
  // Below 1, so the first HighlightPlatform does not take the highlight for lit: it plays the In
  // clip for an achieved trophy and otherwise sets the alpha to 0.
  HighlightGroup->SetAlpha(kInitialAlpha);
}

// The season needs at least one trophy, because HighlightPlatform reads the current page.
void CollectablesTrophyShowcaseView::SetupView(const SeasonTrophiesData& season, const TrophyData& selected) {
  if (const auto logo = _pictures.GetSeasonLogoAsset(season.SeasonName)) Instantiate(*logo, SeasonLogoContainer.Get());
  SeasonTitle->Translate("TROPHIES:SHOWCASE_VIEW_TITLE_" + season.SeasonName);
  for (const auto& trophy : season.Trophies) {
    // Read before the page is added, so the size is the index that the page will get.
    if (trophy->Rarity == selected.Rarity) _current = _items.size();
    _items.emplace_back(&ItemTemplate.Create(ItemsContainer.Get()));
    _items.back()->SetupView(trophy, season.IsActiveSeason);
    _items.back()->Owner().SetActive(trophy->Rarity == selected.Rarity);
  }
  SetArrowsEnabled(true);
  HighlightPlatform();
}

Task<> CollectablesTrophyShowcaseView::Turn(bool isNext) {
  // Disabled arrows keep a second click from starting another turn while _current still names the
  // old page.
  SetArrowsEnabled(false);
  // Adding the size minus one steps back without going below zero. With three pages, going back
  // from 0 gives (0 + 2) % 3 = 2, and going on from 2 gives (2 + 1) % 3 = 0.
  const std::size_t next = (_current + (isNext ? 1 : _items.size() - 1)) % _items.size();
  co_await _items[_current]->PlayHideAnimation(isNext);
  co_await _items[next]->PlayShowAnimation(isNext);
  _current = next;
  SetArrowsEnabled(true);
  HighlightPlatform();
}

void CollectablesTrophyShowcaseView::SetArrowsEnabled(bool areEnabled) {
  NextButton->Interactable = areEnabled;
  PreviousButton->Interactable = areEnabled;
}

// Turning from one achieved trophy to another leaves an opaque highlight alone, so the In clip
// does not start again.
void CollectablesTrophyShowcaseView::HighlightPlatform() {
  const bool isOpaque = HighlightGroup->Alpha() >= 1;
  if (_items[_current]->Trophy().IsAchieved) {
    if (!isOpaque) HighlightAnimation->Play("PlatformVFXContainer_In");
  } else if (isOpaque) {
    HighlightAnimation->Play("PlatformVFXContainer_Out");
  } else {
    HighlightGroup->SetAlpha(0);
  }
}

}  // namespace qs::collectables
