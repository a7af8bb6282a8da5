#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"
#include "sandbox/backend/jackpot_tower.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using Door = JackpotTower::Door;
using views::ViewDefinitions;

class JackpotTowerClimbJourney : public Journey {
 protected:
  static constexpr const char* kKeys = "jackpot_tower_currency_7";

  JackpotTowerClimbJourney() { GetFeature<JackpotTower>().Open(); }

  void OpenTower() {
    StartToLobby();
    Tap("ExpandButton");
    Tap("JackpotTowerButton");
    WaitForWords("Night Tower");
  }
  void WaitForView(const views::CataloguedView& view) {
    _stage.WaitUntil([&] { return _stage.Get<views::IViewManager>().GetView(*view) != nullptr; }, 60);
  }
};

TEST_F(JackpotTowerClimbJourney, ClimbsToTheTop) {
  GetFeature<JackpotTower>().Enter(5);
  GetFeature<JackpotTower>().Hide({Door::Reward, Door::Reward, Door::Reward, Door::Reward});
  OpenTower();
  Tap("Floor 5/Door2/Leaf");
  WaitForWords("Attic");
  Tap("Floor 6/Door1/Leaf");
  Tap("Floor 7/Door3/Leaf");
  Tap("AutoSelect");  // once
  WaitForView(ViewDefinitions::JackpotTowerClaimRewardsPopup);
}

}  // namespace
}  // namespace qs::sandbox
