/*
 * Checks how game tiles are put into groups, how a group's header is chosen and skinned, and how
 * the group configuration is loaded. The fixture turns a short text such as "X Ag" into tiles,
 * runs them through one organizer and prints the result as text again, so a case reads as input
 * and output. The organizer is made directly; the loader, the asset provider and the command use
 * the container, where the fakes are registered. Where the order of completion matters, a test
 * holds the loads and finishes them itself.
 */
#include <gmock/gmock.h>

#include "api/games/records.h"
#include "api/init/records.h"
#include "base/format.h"
#include "base/text.h"
#include "client/core/assets/feature_skin_placeholder.h"
#include "client/core/assets/localization_asset_service.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/assets/testing/fake_feature_skins_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/crm/crm_tile_model.h"
#include "client/features/lobby/data/game_tile_group_configuration.h"
#include "client/features/lobby/data/game_tile_group_data.h"
#include "client/features/lobby/data/impl/content_grouping_asset_provider.h"
#include "client/features/lobby/data/impl/game_tile_group_asset_loader.h"
#include "client/features/lobby/data/impl/game_tiles_group_organizer.h"
#include "client/features/lobby/data/impl/load_game_tile_groups_configuration_command.h"
#include "client/features/slots/catalogue/testing/empty_game_model.h"
#include "client/gui/views/feature_skin_placeholder_helper.h"
#include "engine/assets/assets.h"
#include "engine/assets/template_reader.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/stage.h"

namespace qs::lobby {
namespace {

class TileGroupsTest : public testing::Test {
 protected:
  struct NoCrms final : crm::ICrmTileDataReader {
    const std::map<std::string, crm::CrmTileDataList>& StoredCrms() const override { throw Exception("not read"); }
    bool ContainsAnyCrmForTile(const std::string&) const override { return false; }
  };
  struct Games final : Object, slots::EmptyGameModel {
    SubcategoryList Subcategories() const override { return List; }
    SubcategoryList List;
  };
  struct GroupsFile final : Object, assets::ILocalizationAssetService {
    // Notes its arguments and answers without suspending, so this file alone does not keep a
    // command waiting.
    Task<std::string> RequestAssetAsync(std::string group, std::string url, bool clears, CancellationToken) override {
      Request = Format("{0} {1} {2}", group, url, clears);
      co_return Text;
    }
    std::string Text;
    std::string Request;
  };

  TileGroupsTest() {
    // Two fillers C and D for the group 1 are written as "1:2:C, D;".
    organizer->GameTilesReorganized += [this](const RefilledGroupGameTileInformation& each) {
      events += Format("{0}:{1}:{2};", each.ContentGroupId, each.FilledGameTilesCount, each.GameTileNames);
    };
    Container& container = stage.Container();
    container.Instance(reporter).As<errors::IErrorReporter>();
    container.Instance(bundles).As<assets::IAssetBundlesProviderModel>();
    container.Instance(file).As<assets::ILocalizationAssetService>();
    container.Instance(games).As<slots::IGameModel>();
    container.Bind<GameTileGroupAssetLoader>().As<IGameTileGroupAssetLoader>();
  }

  // The group "g" has the id 1, "h" has 2.
  SubcategoryPtr Group(const std::string& assetId) {
    // The same asset id must give the same pointer, because the organizer finds a group by its
    // pointer and not by its fields.
    SubcategoryPtr& group = groups[assetId];
    if (group) return group;
    const auto made = std::make_shared<api::init::Subcategory>();
    // An empty asset id works too: its first character reads as zero, so the id is 0 - 102 = -102.
    made->SubcategoryId = assetId[0] - 'f';
    made->AssetId = assetId;
    return group = made;
  }
  // "Ag" is the game A in the group g, "B" is a game in no group, and "#" is a CRM tile.
  LobbyTileList Tiles(const std::string& description) {
    LobbyTileList tiles;
    for (const std::string& each : Split(description, ' ')) {
      // The id is the position, CRM tiles included: X in "# X Y" has the id 1. Descriptions with
      // the same layout give new tile objects with the same ids, which shows what the organizer
      // remembers between calls.
      const int id = static_cast<int>(tiles.size());
      if (each == "#") {
        const auto configuration = std::make_shared<api::init::CrmTileConfiguration>();
        configuration->CrmTileId = each;
        tiles.push_back(Make<CrmTile>(id, configuration, crms));
        continue;
      }
      const auto provider = std::make_shared<api::games::ProviderGameData>();
      provider->InternalName = each.substr(0, 1);
      const auto data = std::make_shared<api::games::GameData>();
      data->ProviderData = provider;
      const auto tile = Make<GameTile>(id, data, nullptr);
      if (each.size() > 1) tile->SetGameTileGroupSubcategory(Group(each.substr(1)));
      tiles.push_back(tile);
    }
    return tiles;
  }
  // A filler is followed by its group: "C+g".
  std::string Organise(const std::string& description, const GameTileGroupData* data) {
    events.clear();
    std::vector<std::string> names;
    for (const auto& each : organizer->OrganizeGameTilesGroups(Tiles(description), data)) {
      // This is null for a game in its own group, so A from "Ag" prints as plain "A" and a plus
      // marks a filler.
      const auto filled = organizer->GetGameTileGroupConfigForGameTileId(*each);
      names.push_back(each->InternalName() + (filled ? "+" + filled->AssetId : ""));
    }
    return Join(names, " ");
  }
  static std::shared_ptr<GameObject> Template(const std::string& name) {
    return ReadTemplate(JsonObject{{"name", name}}, Assets::Current());
  }

  // Members are destroyed in reverse order, so the events text outlives the organizer whose
  // handler writes to it.
  Stage stage;
  NoCrms crms;
  std::map<std::string, SubcategoryPtr> groups;
  std::string events;
  const std::shared_ptr<GameTilesGroupOrganizer> organizer = Make<GameTilesGroupOrganizer>();
  const std::shared_ptr<errors::RecordingErrorReporter> reporter = Make<errors::RecordingErrorReporter>();
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> bundles = Make<assets::FakeAssetBundlesProviderModel>();
  const std::shared_ptr<GroupsFile> file = Make<GroupsFile>();
  const std::shared_ptr<Games> games = Make<Games>();
};

TEST_F(TileGroupsTest, RefillableGroupsTakeTheFirstUngroupedGames) {
  // With a target of 4, g has A and B and takes C and D. With 5 it gets the same two, as E belongs
  // to h. Fillers move behind the group's own games. Groups are served in the order of the tiles,
  // not of the data: g gets X before h gets Y although h is listed first. A group that comes after
  // the fillers have run out reports 0, but without an ungrouped game at the start there is no
  // event.
  const struct {
    const char* Tiles;
    GameTileGroupData Data;
    const char* Order;
    const char* Events;
  } cases[] = {
      {"Ag Bg C D Eh", {{{"g", true, 4}}}, "A B C+g D+g E", "1:2:C, D;"},
      {"Ag Bg C D Eh", {{{"g", true, 5}}}, "A B C+g D+g E", "1:2:C, D;"},
      {"# X Y Ag Bg", {{{"g", true, 3}}}, "# Y A B X+g", "1:1:X;"},
      {"X Y Z Ag Bh", {{{"h", true, 2}, {"g", true, 2}}}, "Z A X+g B Y+h", "1:1:X;2:1:Y;"},
      {"X Ag Bh", {{{"g", true, 2}, {"h", true, 2}}}, "A X+g B", "1:1:X;2:0:;"},
      {"# Ag Bh", {{{"g", true, 2}}}, "# A B", ""},
      {"X Ag Bg", {{{"g", true, 2}}}, "X A B", ""},
      {"X Ag", {{{"g", false, 2}, {"g", true, 2}}}, "X A", ""},
      {"X Ag", {{{"g", true, -1}}}, "X A", ""},
  };
  // A full group, a first entry that is not refillable and a target of -1 leave the order alone.
  // The cases share one organizer without a Reset, so new data must replace the old fillers: X
  // with the id 0 is a filler in the fifth case and plain in the seventh.
  for (const auto& each : cases) {
    EXPECT_EQ(Organise(each.Tiles, &each.Data), each.Order);
    EXPECT_EQ(events, each.Events) << each.Tiles;
  }
}

TEST_F(TileGroupsTest, FillersAreKeptWithoutDataUntilASoftRestartAndNeverCountAsMembers) {
  const GameTileGroupData data{{{"g", true, 2}}};
  Organise("X Ag Bh Ch", &data);
  // The one member is A; the filler X is not listed.
  EXPECT_EQ(organizer->GameTilesGroupMap().at(Group("g")).size(), 1u);
  // Without data nothing moves, so X stays in front, but it is still marked as a filler of g
  // although its tile object is new.
  EXPECT_EQ(Organise("X Ag Bh Ch", nullptr), "X+g A B C");
  organizer->Reset();
  EXPECT_TRUE(organizer->GameTilesGroupMap().empty());
  EXPECT_EQ(Organise("X Ag", nullptr), "X A");
  EXPECT_EQ(organizer->GameTilesGroupMap().size(), 1u);
}

TEST_F(TileGroupsTest, TheHeaderIsChosenByTheNumberOfTiles) {
  const auto provider = stage.Container().Create<ContentGroupingAssetProvider>();
  const auto configuration =
      std::static_pointer_cast<GameTileGroupConfiguration>(DataType::Of<GameTileGroupConfiguration>().Make());
  // There is no header for 3 tiles, which is the size of h.
  for (const int count : {2, 4}) {
    auto& entry = configuration->GameTileGroupEntries.Add();
    entry.NumberOfTiles = count;
    entry.GameTileGroupItem.Set(Template("for" + std::to_string(count)));
  }
  Organise("Ag Bg Cg Dg Eh Fh Gh", nullptr);
  // A null header means that an error was reported, so the message of the last report is returned
  // instead of a name.
  const auto headerOf = [&](const SubcategoryPtr& group) -> std::string {
    const GameObject* header = provider->GetGameTileGroupAsset(*organizer, *configuration, group);
    return header ? header->Name() : MessageOf(reporter->Reports.back().Reported.Exception());
  };

  EXPECT_EQ(headerOf(Group("g")), "for4");
  EXPECT_EQ(headerOf(Group("h")), "Could not find dynamic group for subcategory id 2 and asset h and games count = 3");
  // The copy has equal fields but another pointer, so the group itself is not found and the
  // message has no count.
  EXPECT_EQ(headerOf(std::make_shared<api::init::Subcategory>(*Group("g"))),
            "Could not find dynamic group for subcategory id 1 and asset g");
  // The group g still has 4 tiles, but for a refillable group that number does not decide, and the
  // entry for 2 is taken.
  configuration->IsRefillableGroup = true;
  EXPECT_EQ(headerOf(Group("g")), "for2");

  ASSERT_EQ(reporter->Reports.size(), 2u);
  EXPECT_EQ(reporter->Reports[0].Reported.Description, "DYNAMIC_GAME_TILE_GROUP_ERROR");
  EXPECT_EQ(reporter->Reports[0].Severity, errors::ErrorSeverity::Silent);
}

TEST_F(TileGroupsTest, AHeaderGetsItsSkinUnlessItIsDestroyedFirst) {
  const auto provider = stage.Container().Create<ContentGroupingAssetProvider>();
  const auto skins = Make<assets::FakeFeatureSkinsModel>();
  const auto skinBundles = Make<assets::ScriptedAssetBundles>();
  // The key joins the placeholder's FeatureName and ComponentName; the value is the skin's name in
  // the bundle.
  skins->Skins["winter/Frame"] = "skins/Snow";
  skinBundles->Add("skins/Snow", Template("Snow"));
  for (const bool isDestroyed : {true, false}) {
    GameObject& header = stage.Open(std::string_view(R"({"name": "Header", "components": [
        {"type": "FeatureSkinPlaceholder", "fields": {"FeatureName": "winter", "ComponentName": "Frame"}}]})"));
    // With the load held, the header can be destroyed while its skin is still on the way.
    skinBundles->HoldLoads();
    const Task<> task = provider->DecorateGameTileGroup(
        Make<views::FeatureSkinPlaceholderHelper>(*skins, *skinBundles, *reporter), header, {});
    if (isDestroyed) Destroy(header);
    stage.Step();
    skinBundles->FinishLoads();
    task.Result();
    if (!isDestroyed) EXPECT_EQ(header.Children().size(), 1u);
  }
  EXPECT_THAT(reporter->Reports, testing::IsEmpty());
}

TEST_F(TileGroupsTest, TheStartWaitsOnlyForCachedGroups) {
  file->Text = R"({"GameTileGroupEntries": [{"GroupId": "g", "NumberOfTiles": 3, "Other": 1}]})";
  // The group with the empty asset id must be skipped: the requests below are for g and h alone.
  games->List = {Group("g"), Group(""), Group("h")};
  for (const char* each : {"g", "h"}) bundles->Bundles[each][each] = Make<GameTileGroupConfiguration>();
  const auto command = stage.Container().Create<LoadGameTileGroupsConfigurationCommand>();

  bundles->HoldDownloads();
  // No group is cached yet, so the held downloads do not delay the start.
  EXPECT_TRUE(command->Execute().IsDone());
  EXPECT_EQ(file->Request, "contentgrouping https://cdn.test/contentgrouping/game_tile_groups.json False");
  EXPECT_THAT(bundles->Requested, testing::ElementsAre("contentgrouping/g", "contentgrouping/h"));
  // The flag that the text leaves out reads as false, and the unknown field "Other" is ignored.
  EXPECT_THAT(stage.Container().Get<IGameTileGroupAssetLoader>().GameTileGroupData()->GameTileGroupEntries,
              testing::ElementsAre(testing::FieldsAre("g", false, 3)));
  const LogLines warnings(LogLevel::Warn);
  // The bundle h now arrives without its asset, which costs a warning and nothing more.
  bundles->Bundles["h"].clear();
  bundles->FinishDownloads();
  EXPECT_EQ(warnings().size(), 1u);

  bundles->HoldDownloads();
  // The first run has fetched the bundles, so this one waits for them until the downloads are let
  // go.
  const Task<> second = command->Execute();
  EXPECT_FALSE(second.IsDone());
  bundles->FinishDownloads();
  second.Result();
  EXPECT_THAT(warnings().at(1), testing::EndsWith("groups configuration : Unable to find asset: h"));
}

TEST_F(TileGroupsTest, AnUnreadableFileOnlyLogsAWarning) {
  games->List = {Group("g")};
  // The texts are no JSON, JSON of the wrong shape, and a field of the wrong type. After each, the
  // command still ends normally.
  for (const char* text : {"<html>", "[]", R"({"GameTileGroupEntries": [{"NumberOfTiles": "many"}]})"}) {
    const LogLines warnings(LogLevel::Warn);
    file->Text = text;
    stage.Container().Create<LoadGameTileGroupsConfigurationCommand>()->Execute().Result();
    EXPECT_THAT(warnings(), testing::ElementsAre(testing::HasSubstr("Failed to load game tile groups configuration")));
  }
  EXPECT_EQ(stage.Container().Get<IGameTileGroupAssetLoader>().GameTileGroupData(), nullptr);
  EXPECT_THAT(bundles->Requested, testing::IsEmpty());
}

}  // namespace
}  // namespace qs::lobby
