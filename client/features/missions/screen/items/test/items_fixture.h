/*
 * Holds what the tests of mission items share: a stage with fake icons and fixed texts, objectives
 * built from short game lists, and a record of the events an item raises. A test makes an
 * objective, opens an item, subscribes with Listen before it clicks, and reads the record with
 * TakeEvents. Icon loads are completed by the test through IconOf.
 */
#pragma once

#include <gmock/gmock.h>

#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/missions/active_objective.h"
#include "client/features/missions/screen/mission_list_item_views.h"
#include "client/features/missions/testing/fake_game_icons.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "engine/testing/stage.h"

namespace qs::missions {

class MissionItemsTest : public testing::Test {
 protected:
  // Zarnel is what a locked game needs; an unlocked one has none.
  struct Game {
    int Id = 0;
    int Zarnel = 0;
    bool IsCurrent = false;
  };

  // The fake icon loader is bound before any game exists, because MakeObjective creates games
  // through the container and loads their assets straight away.
  MissionItemsTest() {
    _stage.Container().Bind<FakeGameIcons>().As<lobby::IGameTilesAssetLoader>();
    utils::ApplicationFacade::Initialize({.LocalizationManager = localisation::MakeTexts({
                                              {"GLOBAL_MISSIONS:SLOTS", "{0} slots"},
                                              {"MISSIONS:PLAY", "Play"},
                                              {"MISSION_CHASE:START_BUTTON_TEXT", "Start"},
                                              {"PERSISTENCE:CLAIM", "Claim"},
                                              {"ZARNEL_NEEDED", "{0} to unlock"},
                                          })});
  }

  std::shared_ptr<ActiveObjective> MakeObjective(std::string type, const std::vector<Game>& games) {
    auto objective = std::make_shared<ActiveObjective>();
    objective->MissionType = std::move(type);
    objective->Progress = 0.25f;
    objective->Objective = std::make_shared<Objective>();
    objective->Objective->Description = "Spin 5 times";
    objective->Objective->Status = MissionObjectiveStatusType::InProgress;
    objective->Objective->Rewards = {rewards::samples::Coins(500)};
    for (const Game& each : games) {
      const auto& game = objective->Games.emplace_back(_stage.Container().Create<GameInfo>());
      game->GameId = each.Id;
      game->GameName = "Game " + std::to_string(each.Id);
      // The sheet name doubles as the key of the fake load: the icon of game 1 is found under
      // "Game 1" in IconOf.
      game->SpriteSheetName = game->GameName;
      game->ZarnelRequired = each.Zarnel;
      // The lock follows from the amount: {2, 300} is locked and needs 300, while {2} is open.
      game->IsLocked = each.Zarnel > 0;
      game->IsCurrentGame = each.IsCurrent;
      game->LoadAssets();
    }
    return objective;
  }
  CompletionSource<std::shared_ptr<Sprite>>& IconOf(int gameId) {
    return _stage.Container().Get<FakeGameIcons>().Loads["Game " + std::to_string(gameId)];
  }

  // Records the item's events, as the screen subscribes to them.
  void Listen(IMissionListItemView& item) {
    // The sources follow the id in the order given, as in "play 7 bolt_on_play_clicked
    // mission_play_clicked".
    item.GameSelected += [this](int gameId, const MissionSelectedEventData& data) {
      std::string event = "play " + std::to_string(gameId);
      for (const std::string& each : data.MissionInteractionsSources) event += " " + each;
      _events.push_back(event);
    };
    // Items that cannot be locked are skipped. The name of the pressed object is recorded too, so
    // a test can tell which button the tooltip would point at.
    if (auto* lockable = dynamic_cast<ILockableMissionListItemView*>(&item)) {
      lockable->ShowZarnelLockedTooltip += [this](int points, RectTransform& pressed) {
        _events.push_back("needs " + std::to_string(points) + " at " + pressed.Owner().Name());
      };
    }
  }
  std::vector<std::string> TakeEvents() { return std::exchange(_events, {}); }

  Stage _stage;
  std::vector<std::string> _events;
};

}  // namespace qs::missions
