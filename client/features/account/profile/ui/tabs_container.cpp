/*
 * Switches between tabs: a click on a tab's button calls ShowTab with that tab's index, which
 * shows its panel, hides the others and then tells the listeners.
 */
#include "client/features/account/profile/ui/tabs_container.h"

#include "engine/assets/skeleton_rule.h"

template class qs::KnownComponent<qs::account::TabsContainer>;

namespace qs::account {
namespace {

const bool kProfileHasThreeTabs = AmendSkeleton<TabsContainer>("_tabs", {.Count = 3});

}  // namespace

void TabsContainer::OnCreated() {
  for (int i = 0; i < std::ssize(Tabs); ++i) {
    Tabs[static_cast<std::size_t>(i)].Button->Clicked += {this, [this, i] { ShowTab(i); }};
  }
}

void TabsContainer::ShowTab(int index) {
  _currentTabIndex = index;
  for (int i = 0; i < std::ssize(Tabs); ++i) {
    const Tab& tab = Tabs[static_cast<std::size_t>(i)];
    tab.TabPanel->SetActive(i == index);
    tab.ActiveButtonPanel->SetActive(i == index);
    tab.EnabledButtonPanel->SetActive(i != index);
  }
  // Comes last, so that a listener reads the new index and finds the panels switched.
  TabChanged();
}

}  // namespace qs::account
