#pragma once

#include "base/event.h"
#include "engine/scene/game_object.h"
#include "engine/ui/button.h"

namespace qs::account {

struct Tab {
  Ref<GameObject> TabPanel{"TabPanel"};
  Ref<GameObject> EnabledButtonPanel{"EnabledButtonPanel"};  // how the button looks while another tab is open
  Ref<GameObject> ActiveButtonPanel{"ActiveButtonPanel"};
  Ref<qs::Button> Button{"Button"};
};

// Shows one tab at a time.
class TabsContainer final : public Component {
 public:
  RecordList<Tab> Tabs{"_tabs"};

  Event<> TabChanged;  // also raised when the open tab is chosen again

  int CurrentTabIndex() const { return _currentTabIndex; }
  void ShowTab(int index);

 private:
  void OnCreated() override;

  int _currentTabIndex = 0;
};

}  // namespace qs::account
