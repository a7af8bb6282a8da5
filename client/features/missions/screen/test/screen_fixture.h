/*
 * Fixture that opens the missions view on a stage and turns its list into plain strings that tests
 * can compare. It gives the view item templates with short names, and since a shown item carries
 * its template's name, that name reveals which template the view picked. OpenTab must come first,
 * then the test sets its model, and Shown or Item reads the children of the list container. The
 * stage, the icons and both template providers are shared by the views a test opens.
 */
#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <vector>

#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/screen/items/frenzy_mission_list_item_view.h"
#include "client/features/missions/screen/items/mission_chase_list_item_view.h"
#include "client/features/missions/screen/items/persistence_mission_list_item_view.h"
#include "client/features/missions/screen/items/premium_mission_list_item_view.h"
#include "client/features/missions/screen/missions_view.h"
#include "client/features/missions/testing/fake_game_icons.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::missions {

using Names = std::vector<std::string>;

// A tab of the seasons screen. Its items are named by the kind of their template.
class ScreenFixture : public testing::Test {
 protected:
  // Runs after the members are initialised, so _icons already exists when it is registered as the
  // asset loader. The localisation manager sits in a global facade, and as gtest builds a new
  // fixture for each test, it is set anew each time.
  ScreenFixture() {
    utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({});
    _stage.Container().Instance(_icons).As<lobby::IGameTilesAssetLoader>();
  }

  // The tab and both template providers are assigned before Initialize, so that they are in place
  // when it runs.
  MissionsView& OpenTab(seasons::SeasonsViewState tab) {
    auto& view = _stage.Open<MissionsView>(Growth::Minimal);
    view.SubViewState = tab;
    view.Items = _items;
    view.TimedItems = _timedItems;
    view.Initialize();
    return view;
  }

  // For each item, its kind and its objective's description.
  static Names Shown(const MissionsView& view) {
    // Names follow the order of the container's children, which is what lets tests check sorting.
    Names names;
    for (const auto& each : view.ListContainer->Children()) names.push_back(Describe(*each));
    return names;
  }
  // Returns the first item whose description matches. T may be a concrete view or an interface it
  // implements; a wrong T throws std::bad_cast and a missing item throws as well, so callers never
  // get a null.
  template <class T>
  static T& Item(const MissionsView& view, const std::string& description) {
    for (const auto& each : view.ListContainer->Children()) {
      if (Describe(*each) == description) return dynamic_cast<T&>(*each->Get<BaseMissionListItemView>());
    }
    throw Exception("The list lacks " + description);
  }

  views::ViewStage _stage;
  const std::shared_ptr<FakeGameIcons> _icons = Make<FakeGameIcons>();

 private:
  static std::string Describe(const GameObject& item) {
    // The expired chase is known by its template name alone. Other items add their objective text,
    // so template "single" with the text "spin" becomes "single spin".
    if (item.Name() == "expired") return item.Name();
    return item.Name() + " " + item.Get<BaseMissionListItemView>()->ObjectiveNameText->GetText();
  }

  template <class T>
  static void SetTemplate(TemplateRef<T>& item, const char* name) {
    // T is deduced from the slot, so the grown template has the component type that the slot
    // expects.
    item.Set(GrowTemplate(ComponentType::Of<T>(), name));
  }
  static std::shared_ptr<MissionListItemViewProvider> MakeItems() {
    const auto items = Make<MissionListItemViewProvider>();
    SetTemplate(items->MissionItemTemplate, "single");
    SetTemplate(items->GlobalMissionItemTemplate, "global");
    SetTemplate(items->PremiumMissionItemTemplate, "premium");
    SetTemplate(items->MissionChaseItemTemplate, "chase");
    SetTemplate(items->ExpiredMissionChaseItemTemplate, "expired");
    SetTemplate(items->PersistenceMissionListItemTemplate, "persistence");
    SetTemplate(items->FrenzyMissionItemTemplate, "frenzy");
    SetTemplate(items->PersistenceLabOverdriveMissionListItemTemplate, "lab");
    return items;
  }
  // Fills just the single and global slots. The "timed " prefix is what tells these items from
  // their untimed counterparts in the expected lists.
  static std::shared_ptr<MissionListItemViewProvider> MakeTimedItems() {
    const auto items = Make<MissionListItemViewProvider>();
    SetTemplate(items->MissionItemTemplate, "timed single");
    SetTemplate(items->GlobalMissionItemTemplate, "timed global");
    return items;
  }

  const std::shared_ptr<MissionListItemViewProvider> _items = MakeItems();
  const std::shared_ptr<MissionListItemViewProvider> _timedItems = MakeTimedItems();
};

}  // namespace qs::missions
