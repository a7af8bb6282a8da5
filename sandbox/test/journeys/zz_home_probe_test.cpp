/*
 * Walks the collectables screens from the lobby and writes to std::cerr which view each popup
 * layer shows after every stage of the walk. Nothing here asserts: the printed lines are the
 * result, and a test fails only if something it calls throws. Home() leads to the screen once,
 * whereas the two tests with a list of delays repeat the walk within one session, so each pass
 * starts from whatever the pass before left open.
 */
#include <iostream>
#include "sandbox/backend/collectables.h"
#include "client/gui/views/view_manager.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/core/app/ui_state_model.h"
#include "sandbox/test/journeys/journey.h"
namespace qs::sandbox {
namespace {
class HomeProbe : public Journey {
 protected:
  // One line per snapshot: "-" stands for a layer without a view, and the location is printed as
  // the number of its enum value.
  std::string Layers() {
    std::string all;
    for (const char* layer : {views::ViewLayerNames::Popups, views::ViewLayerNames::PopupsUpper, views::ViewLayerNames::Tutorial}) {
      auto* v = _stage.Get<views::IViewManager>().GetLayer(layer).CurrentView();
      all += std::string(layer) + "=" + (v ? v->ViewDef()->ViewId : "-") + " ";
    }
    return all + " state=" + std::to_string(static_cast<int>(_stage.Get<app::IUIStateModel>().Location())) + " loads=" + std::to_string(CountRequests("GET /collectables/get_collectables")) +
      " levels=" + std::to_string(CountRequests("POST /collectables/upgrade_item_level")) + " wrong='" + WrongBalances() + "'";
  }
  void Home() {
    GetFeature<Collectables>().AddBoxes(1, 1);
    StartToLobby();
    Tap("CollectablesButton");
    Tap("RevealAll");
    Tap("Claim");
    Tap("CollectablesItemLevelUpgradeRewardsPopup/Claim");
    _stage.Wait(5);
    std::cerr << "start " << Layers() << "\n";
  }
};
TEST_F(HomeProbe, Returns) {
  Home();
  for (const char* part : {"CollectablesHomeCard[0]", "Trade/Button", "Letter0", "SmallTrophies"}) {
    Tap(part, 5);
    _stage.Wait(2);
    std::cerr << part << " opened " << Layers() << "\n";
    for (int i = 0; i < 3; ++i) {
      auto& manager = _stage.Get<views::IViewManager>();
      auto* upper = manager.GetLayer(views::ViewLayerNames::PopupsUpper).CurrentView();
      auto* lower = manager.GetLayer(views::ViewLayerNames::Popups).CurrentView();
      // The upper popup is closed before the lower one, one view per pass, and the loop stops
      // early once only CollectablesHome is left.
      if (upper) _stage.Get<views::IQuellstarViewManager>().CloseView(*upper);
      else if (lower && lower->ViewDef()->ViewId != "CollectablesHome") _stage.Get<views::IQuellstarViewManager>().CloseView(*lower);
      else break;
      _stage.Wait(3);
      std::cerr << "   closed " << Layers() << "\n";
    }
  }
  Tap("CollectablesHome/Close");
  _stage.Wait(2);
  std::cerr << "left " << Layers() << "\n";
}
TEST_F(HomeProbe, ClosesAtEachMoment) {
  for (const float after : {0.0f, 0.1f, 0.3f, 0.6f, 1.0f, 1.6f, 3.0f, 5.0f}) {
    GetFeature<Collectables>().AddBoxes(1, 3);
    // Only the first pass starts the client. The comparison is exact because the list holds the
    // literal 0.0f.
    if (after == 0) StartToLobby();
    Tap("CollectablesButton");
    Tap("RevealAll");
    Tap("Claim");
    Tap("CollectablesHome/Close");  // maybe reopened
    std::cerr << "first " << Layers() << "\n";
    _stage.Wait(4);
    Tap("CollectablesButton");
    // The varied delay lies between opening the screen and closing it, so the closing tap meets a
    // different moment each time.
    _stage.Wait(after);
    std::cerr << after << " " << Layers() << "\n";
    // If the close button cannot be tapped, the rewards popup may be in front: it is claimed,
    // whether or not that succeeds, and the close is tried again. Messages are cut to 300
    // characters.
    try { Tap("CollectablesHome/Close", 3); } catch (const std::exception& e) { std::cerr << std::string(e.what()).substr(0, 300) << "\n"; 
       try { Tap("CollectablesItemLevelUpgradeRewardsPopup/Claim", 8); } catch (...) {}
       try { Tap("CollectablesHome/Close", 8); } catch (const std::exception& e2) { std::cerr << std::string(e2.what()).substr(0, 300) << "\n"; }
    }
    _stage.Wait(6);
    std::cerr << "   left " << Layers() << "\n";
  }
}
TEST_F(HomeProbe, RestartsAtEachMoment) {
  for (const float after : {0.0f, 0.2f, 0.6f, 1.0f, 2.0f}) {
    GetFeature<Collectables>().AddBoxes(1, 3);
    if (after == 0) StartToLobby();
    Tap("CollectablesButton");
    Tap("RevealAll");
    Tap("Claim");
    _stage.Wait(after);
    std::cerr << after << " " << Layers() << "\n";
    SoftRestart();
    _stage.Wait(6);
    std::cerr << "   restarted " << Layers() << "\n";
  }
}
}
}
