/*
 * Creates one page per card of the set and lets the player leaf through them in a circle. One page
 * is shown at a time, and the arrows are off while one page gives way to the next. The highlight
 * follows the completion of the card in view.
 */
#include "client/features/collectables/reveal/ui/collectables_items_detail_view.h"

#include "client/features/collectables/domain/item.h"

namespace qs::collectables {
namespace {

constexpr float kHighlightAlphaAtFirst = 0.5f;  // neither on nor off

}  // namespace

void CollectablesItemsDetailView::Initialize() {
  BaseClosableView::Initialize();
  NextButton->Clicked += {this, [this] { TurnPage(1); }};
  PrevButton->Clicked += {this, [this] { TurnPage(-1); }};
  // Any value but 0 or 1 would do: UpdateHighlight takes it as not on, so it fades in for a
  // completed card and is set to 0 otherwise.
  PlatformHighlightCanvasGroup->SetAlpha(kHighlightAlphaAtFirst);
}

void CollectablesItemsDetailView::SetupView(std::shared_ptr<const CollectablesItemsDetailViewConfiguration> set) {
  for (int i = 0; i < static_cast<int>(set->SetItems.size()); ++i) {
    auto& page = ItemDetailViewTemplate.Create(ItemsContainer.Get());
    page.HasSeenItemUpgrade += {this, [this](const Item& item) { ItemUpgradeSeen(item); }};
    page.PrestigeClicked += {this, [this] { PrestigeUpgradeClicked(); }};
    // The page gets its listeners first, so that no event is missed.
    page.SetupView(set, i);
    page.Hide();
    _pages.push_back(&page);
    if (set->SetItems[i]->Id() == set->SelectedItemId) _currentPage = i;
  }
  if (_pages.empty()) return EnableArrows(false);
  _pages[_currentPage]->ShowItem();
  UpdateHighlight();
}

void CollectablesItemsDetailView::TurnPage(int step) {
  const int count = static_cast<int>(_pages.size());
  EnableArrows(false);
  // Adding the count keeps the index from going negative. With five pages, a step back from page 0
  // gives (0 - 1 + 5) % 5 = 4.
  Spawn(ShowPage((_currentPage + step + count) % count, step > 0));
}

Task<> CollectablesItemsDetailView::ShowPage(int index, bool isForward) {
  co_await _pages[_currentPage]->PlayHideAnimation(isForward);
  co_await _pages[index]->PlayShowAnimation(isForward);
  // Changed only after both animations, since the first one still needs the old page.
  _currentPage = index;
  EnableArrows(true);
  UpdateHighlight();
}

void CollectablesItemsDetailView::EnableArrows(bool areEnabled) {
  PrevButton->Interactable = areEnabled;
  NextButton->Interactable = areEnabled;
}

// The highlight below a completed card fades in and out.
void CollectablesItemsDetailView::UpdateHighlight() {
  const bool isOn = PlatformHighlightCanvasGroup->Alpha() == 1;
  if (_pages[_currentPage]->IsCurrentItemCompleted()) {
    if (!isOn) PlatformHighlightAnimation->Play(*InAnimation);
  } else if (isOn) {
    PlatformHighlightAnimation->Play(*OutAnimation);
  } else {
    PlatformHighlightCanvasGroup->SetAlpha(0);
  }
}

}  // namespace qs::collectables
