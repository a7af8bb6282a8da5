#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <vector>

#include "client/features/lobby/game_tiles_asset_loader.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/screen/missions_view.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::missions {

using Names = std::vector<std::string>;

// An item for every kind of mission. Its object is named by what it shows.
class TestItem final : public Component,
                       public IDailyMissionListItemView,
                       public IPremiumMissionListItemView,
                       public IMissionChaseListItemView,
                       public IExpiredMissionChaseListItemView,
                       public IFrenzyMissionListItemView,
                       public IPersistenceMissionListItem {
 public:
  Setting<std::string> Template{"Template"};

  void InitialiseTimedObjective(const std::shared_ptr<TimedMissionObjectiveTimerViewModel>& timer) override {
    Timer = timer;
  }
  void Initialize(const std::shared_ptr<ActiveObjective>& objective,
                  const std::shared_ptr<const MissionRewardMultiplier>&, const TemplateRef<GameObject>&,
                  bool useQuantityForCollectableCards) override {
    Objective = objective;
    Show("", *objective);
    if (useQuantityForCollectableCards) Show("lab ", *objective);
  }
  void Initialize(const PremiumMissionViewModel& mission) override { Show("premium ", *mission.CurrentObjective); }
  void Initialize(const MissionChaseViewModel& chase) override { Show("chase ", *chase.CurrentObjective); }
  void Initialize(const ExpiredMissionChaseViewModel&) override { Owner().SetName("expired"); }
  void Initialize(const FrenzyMissionViewModel& mission) override { Show("frenzy ", *mission.ActiveObjective); }
  void SetupPersistenceMission(const PersistenceMissionViewModel& mission) override {
    Owner().SetName(Name() + (mission.HasAnyUncollectedRewards ? " with rewards" : " going on"));
  }
  void Dispose() override { ++Disposals; }

  static inline int Disposals = 0;
  std::shared_ptr<ActiveObjective> Objective;  // of a daily item
  std::shared_ptr<TimedMissionObjectiveTimerViewModel> Timer;

 private:
  void Show(const std::string& kind, const ActiveObjective& objective) {
    Owner().SetName(*Template + kind + objective.Objective->InstanceId);
  }
};

// Never finishes a load.
struct IconLoader final : Object, lobby::IGameTilesAssetLoader {
  Task<std::shared_ptr<Sprite>> LoadMissionIcon(std::string) override {
    ++References;
    return _icon.GetTask();
  }
  void RemoveReference(const std::string&) override { --References; }
  bool HasReferences(const std::string&) const override { return References > 0; }
  Task<lobby::LobbyGameTileAssets> LoadGameTileTexture(std::string) override { throw Exception("not an icon"); }
  Task<lobby::ExpandedLobbyGameTileAssets> LoadExpandedAssets(std::string) override { throw Exception("not an icon"); }

  int References = 0;

 private:
  CompletionSource<std::shared_ptr<Sprite>> _icon;
};

// A tab of the seasons screen, with items that only tell what they show.
class ScreenFixture : public testing::Test {
 protected:
  ScreenFixture() { _stage.Container().Instance(_icons).As<lobby::IGameTilesAssetLoader>(); }

  MissionsView& OpenTab(seasons::SeasonsViewState tab) {
    auto& view = _stage.Open<MissionsView>();
    view.SubViewState = tab;
    view.Items = MakeProvider("");
    view.TimedItems = MakeProvider("timed ");
    view.Initialize();
    return view;
  }

  static Names Shown(const MissionsView& view) {
    Names names;
    for (const auto& each : view.ListContainer->Children()) names.push_back(each->Name());
    return names;
  }
  static TestItem& Item(const MissionsView& view, const std::string& name) {
    GameObject* item = view.ListContainer->FindChild(name);
    if (!item) throw Exception("The list lacks " + name);
    return *item->Get<TestItem>();
  }

  views::ViewStage _stage;
  const std::shared_ptr<IconLoader> _icons = Make<IconLoader>();

 private:
  static std::shared_ptr<MissionListItemViewProvider> MakeProvider(const std::string& name) {
    const auto item = Make<GameObject>("Item");
    item->Add<TestItem>().Template = name;
    const auto provider = Make<MissionListItemViewProvider>();
    provider->MissionItemTemplate.Set(item);
    provider->GlobalMissionItemTemplate.Set(item);
    provider->PremiumMissionItemTemplate.Set(item);
    provider->MissionChaseItemTemplate.Set(item);
    provider->ExpiredMissionChaseItemTemplate.Set(item);
    provider->PersistenceMissionListItemTemplate.Set(item);
    provider->FrenzyMissionItemTemplate.Set(item);
    provider->PersistenceLabOverdriveMissionListItemTemplate.Set(item);
    return provider;
  }
};

}  // namespace qs::missions
