/*
 * Tests the parts that the charms screens share, one at a time on a bare stage and without the
 * client: the panel's order, the character and its place, the icon, the detail view, the toggle
 * and the scroll view. Charms come from MakeCharm, which fills in a small record, so a case names
 * just what matters to it. Several tables are sequences on one object, where a step starts from
 * what the previous one left.
 */
#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "api/charms/records.h"
#include "api/runtime/reader.h"
#include "base/completion_source.h"
#include "base/format.h"
#include "client/features/charms/assets/charm_character_asset.h"
#include "client/features/charms/assets/charm_in_game_character_state.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/parts/charms_icon.h"
#include "client/features/charms/parts/charms_info_detail_view.h"
#include "client/features/charms/parts/charms_panel_presenter.h"
#include "client/features/charms/parts/charms_toggle_button.h"
#include "client/features/charms/parts/conditional_scroll_view.h"
#include "client/features/charms/parts/template_charm_downloadable_element.h"
#include "engine/assets/grown.h"
#include "engine/testing/stage.h"

namespace qs::charms {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Strings = std::vector<std::string>;
using CharacterTask = CompletionSource<std::shared_ptr<CharmCharacterAsset>>;

// Left alone, it is a common charm that the player owns, with one use and no cooldown. Level 0
// stands for a charm that the player lacks. Designated initialisers have to follow the order of
// the fields.
struct Sample {
  int Id = 1;
  int Level = 1;
  int Uses = 1;
  const char* Rarity = "common";
  const char* CooldownEnd = nullptr;
};

// Goes through JSON text and the API reader, so that CharmData is built from a parsed record. The
// 3 fragments held and the 7 required are fixed, which gives "3/7" on an icon.
std::shared_ptr<CharmData> MakeCharm(const Sample& sample) {
  JsonObject status{{"current_level", sample.Level},
                    {"current_amount", 3},
                    {"usage", JsonObject{{"current_amount", sample.Uses}, {"max_amount", 9}}}};
  if (sample.CooldownEnd) status["cooldown_end_ts"] = sample.CooldownEnd;
  const JsonObject level{{"level", 1}, {"required_amount", 7}};
  const JsonObject charm{{"id", sample.Id},         {"category", "fire"},    {"asset_id", "ember"},
                         {"rarity", sample.Rarity}, {"user_status", status}, {"levels", JsonArray{level}},
                         {"display_name", "Ember"}};
  return std::make_shared<CharmData>(api::Read<api::charms::Charm>(Json(charm).ToString()));
}

TEST(CharmPanelOrder, PutsWhatThePlayerCanUseFirst) {
  // A fixed noon makes the cooldowns certain: the one that ends at 13:00 still runs, the one that
  // ended at 11:00 is over.
  const DateTime now = DateTime::ParseIso("2026-03-02T12:00:00Z");
  const auto owned = MakeCharm({.Id = 1, .Uses = 1});
  const auto locked = MakeCharm({.Id = 2, .Level = 0, .Uses = 5});
  const auto resting = MakeCharm({.Id = 3, .Uses = 5, .CooldownEnd = "2026-03-02T13:00:00Z"});
  const auto rested = MakeCharm({.Id = 4, .Uses = 2, .CooldownEnd = "2026-03-02T11:00:00Z"});
  const auto empty = MakeCharm({.Id = 5, .Uses = 0});
  const auto rare = MakeCharm({.Id = 6, .Uses = 9, .Rarity = "rare"});
  const auto unlisted = MakeCharm({.Id = 7, .Uses = 1, .Rarity = "odd"});
  const auto strong = MakeCharm({.Id = 8, .Level = 2, .Uses = 1});
  const auto twin = MakeCharm({.Id = 9, .Uses = 1});

  // In the first case, 7 leads with a rarity that is not in the list. Of the common charms, 4 has
  // two uses, 8 has one but a higher level, and 1 and 9 tie and stay in the order given. Then
  // comes 6, whose nine uses don't outweigh its rarity, then 5 without uses, 3 in its cooldown and
  // 2, which is not owned.
  const struct {
    const char* What;
    CharmList Charms;
    std::shared_ptr<CharmData> Active;
    bool ActiveFirst;
    std::vector<int> Order;
  } cases[] = {
      {"all rules",
       {locked, empty, resting, rare, owned, twin, strong, rested, unlisted},
       nullptr,
       true,
       {7, 4, 8, 1, 9, 6, 5, 3, 2}},
      {"the active charm leads", {owned, locked, rare}, rare, true, {6, 1, 2}},
      {"even if it is not listed", {owned, locked}, rare, true, {6, 1, 2}},
      {"unless the panel does without", {rare, owned, locked}, rare, false, {1, 6, 2}},
      {"nothing to sort", {}, nullptr, true, {}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    std::vector<int> order;
    // The result can be longer than the input, because an active charm that is missing gets added:
    // 1 and 2 with 6 active give 6, 1, 2.
    for (const auto& charm : SortEligibleCharms(each.Charms, each.Active, {"common", "rare"}, now, each.ActiveFirst)) {
      order.push_back(charm->Id());
    }
    EXPECT_EQ(order, each.Order);
  }
}

class CharmCharacterTest : public testing::Test {
 protected:
  CharmCharacterTest() {
    for (const std::string each : {"Active", "Sleeping", "Charged", "Rewarded"}) {
      // Each trigger raises an event of its own, and the listener writes the trigger's name down.
      // So the tests see what the animator was told.
      AnimatorScript::Add(AnimatorStimulus::Trigger(each), each + "Shown");
      _character.CharmAnimator->AddListener(each + "Shown", [this, each] { _shown.push_back(each); });
    }
  }
  // What the animator was told since the last call.
  Strings Shown() {
    _stage.Step(2);
    return std::exchange(_shown, {});
  }

  Stage _stage;
  CharmCharacter& _character = _stage.Open<CharmCharacter>();
  Strings _shown;
};

TEST_F(CharmCharacterTest, ShowsTheCharmsStateInAGame) {
  using enum CharmInGameCharacterState;
  // One character goes through all the steps. The third expects nothing because Active is shown
  // already. The fifth sleeps although the boost is active, because MinimumBetLocked outweighs the
  // status. The unknown status in the sixth leaves it asleep until InProgress wakes it.
  const struct {
    CharmStatusType Status;
    CharmInGameCharacterState State;
    Strings Shown;
  } steps[] = {
      {CharmStatusType::Unknown, StartingInfo, {}},
      {CharmStatusType::NotStarted, KeepSpinning, {"Active"}},
      {CharmStatusType::InProgress, Charging, {}},
      {CharmStatusType::InBoostActive, Charged, {"Charged"}},
      {CharmStatusType::InBoostActive, MinimumBetLocked, {"Sleeping"}},
      {CharmStatusType::Unknown, Charging, {}},
      {CharmStatusType::InProgress, Charging, {"Active"}},
      {CharmStatusType::InCooldown, Cooldown, {"Sleeping"}},
  };
  for (const auto& each : steps) {
    SCOPED_TRACE(&each - steps);
    _character.UpdateCharmAnimationState(each.Status, each.State);
    EXPECT_EQ(Shown(), each.Shown);
  }
  _character.SetCharmGrantReward();
  _character.SetCharmSleeping();
  EXPECT_THAT(Shown(), ElementsAre("Rewarded")) << "it still sleeps";
}

TEST_F(CharmCharacterTest, ShowsTheCharmsStateOnTheCharmsScreens) {
  const TimeSpan second = TimeSpan::FromSeconds(1);
  // Full progress shows Charged for the active charm only. Progress 0 sleeps with a cooldown left
  // and is awake without one, -1 sleeps even without one, and 0.5 is awake in spite of it.
  // Neighbouring steps differ in their result, since a state that is already shown need not
  // trigger again.
  const struct {
    TimeSpan CooldownLeft;
    float Progress;
    bool IsActive;
    const char* Shown;
  } steps[] = {
      {second, 1, true, "Charged"}, {second, 1, false, "Active"}, {second, 0, true, "Sleeping"},
      {{}, 0, true, "Active"},      {{}, -1, true, "Sleeping"},   {second, 0.5f, true, "Active"},
  };
  for (const auto& each : steps) {
    SCOPED_TRACE(&each - steps);
    _character.UpdateCharmAnimationState(each.CooldownLeft, each.Progress, each.IsActive);
    EXPECT_THAT(Shown(), ElementsAre(each.Shown));
  }
}

TEST_F(CharmCharacterTest, IsASilhouetteWhileThePlayerLacksTheCharm) {
  const auto material = Make<Material>("Silhouette");
  _character.SetAsNotOwned(material);
  EXPECT_EQ(_character.RegularSpriteRenderers[1]->SharedMaterial(), material);
  // Glow and particles are switched off as whole objects instead of getting the material.
  EXPECT_FALSE(_character.GlowSpriteRenderers[0]->Owner().IsActive());
  EXPECT_FALSE(_character.ParticleRenderers[0]->Owner().IsActive());
  EXPECT_THAT(Shown(), ElementsAre("Sleeping"));
}

class CharacterPlaceTest : public testing::Test {
 protected:
  CharacterPlaceTest() {
    _place.OnCharacterSpawned += [this](CharmCharacter& each) { _spawned.push_back(each.CharmId()); };
  }
  static std::shared_ptr<CharmCharacterAsset> Asset(const std::string& id) {
    const auto asset = GrowData<CharmCharacterAsset>();
    asset->Name = id;
    return asset;
  }
  bool Spins() const { return _place.Spinner->IsActive(); }
  int Characters() {
    _stage.Step();  // removes what was destroyed
    return _place.CharacterParent->ChildCount();
  }

  Stage _stage;
  TemplateCharmDownloadableElement& _place = _stage.Open<TemplateCharmDownloadableElement>();
  // Children that the place has before a character comes. The tests count characters on top of
  // them, so this must be set right after the place is opened.
  const int _others = _place.CharacterParent->ChildCount();
  Strings _spawned;
};

TEST_F(CharacterPlaceTest, ShowsOnlyTheCharacterThatWasAskedForLast) {
  const CharacterTask first, second;
  // The first load gets attempt 1 and the second attempt 2. When the first one ends last, 1 no
  // longer equals _attempts, so Ember is dropped.
  _place.Initialize(first.GetTask());
  _place.Initialize(second.GetTask());
  EXPECT_TRUE(Spins());
  second.TrySetResult(Asset("frost"));
  first.TrySetResult(Asset("ember"));
  EXPECT_THAT(_spawned, ElementsAre("frost"));
  EXPECT_FALSE(Spins());
  EXPECT_EQ(Characters(), _others + 1);

  _place.Initialize(Asset("gale"));
  EXPECT_EQ(_place.Character()->CharmId(), "gale");
  EXPECT_EQ(Characters(), _others + 1) << "the former one is gone";
  _place.DestroyCurrentCharmInstance();
  EXPECT_EQ(_place.Character(), nullptr);
  EXPECT_EQ(Characters(), _others);
}

TEST_F(CharacterPlaceTest, KeepsTheSpinnerIfNoCharacterArrives) {
  const CharacterTask lost, empty, late;
  _place.Initialize(lost.GetTask());
  // ShowLater catches the exception and logs it, so nothing reaches the test and the spinner goes
  // on.
  lost.TrySetException(std::make_exception_ptr(Exception("no bundle")));
  EXPECT_TRUE(Spins());
  _place.Initialize(empty.GetTask());
  // A load can succeed with null. Show then returns before it touches the spinner.
  empty.TrySetResult(nullptr);
  EXPECT_TRUE(Spins());

  _place.Initialize(late.GetTask());
  // From here on _place refers to a destroyed object, so only _spawned is checked. The cancelled
  // token keeps the late result from being shown.
  DestroyNow(_place.Owner());
  late.TrySetResult(Asset("ember"));
  EXPECT_THAT(_spawned, IsEmpty());
}

TEST(CharmsIcon, ShowsUsesOrFragmentsAndCountsTheCooldownDown) {
  Stage stage;
  auto& icon = stage.Open<CharmsIcon>();
  const auto rarities = std::static_pointer_cast<CharmsRarityLevel>(DataType::Of<CharmsRarityLevel>().Make());
  auto& entry = rarities->RarityLevels.Add();
  entry.Rarity = "common";
  // Level 0 lights the first star. A rarity without an entry, such as "odd" below, lights none.
  entry.Level = 0;
  icon.RarityLevel = rarities;
  const auto stars = [&] { return std::pair(icon.Stars[0]->IsActive(), icon.Stars[1]->IsActive()); };

  icon.Initialize(MakeCharm({.Uses = 4}), nullptr);
  EXPECT_EQ(icon.UsagesText->GetText(), "4");
  EXPECT_TRUE(icon.UsagesPanel->IsActive());
  EXPECT_FALSE(icon.ProgressPanel->IsActive());
  EXPECT_EQ(stars(), std::pair(true, false));

  const auto used = MakeCharm({.Uses = 0, .Rarity = "odd"});
  // With no uses left, the icon shows fragments against the price of a use: 3 held of 5 needed.
  // For a charm that is not owned, the 7 of the level record takes that place.
  used->SetFragmentsNeededPerUsePurchase(5);
  icon.UpdateIcon(used, true, false);
  EXPECT_EQ(icon.ExperienceText->GetText(), "3/5");
  EXPECT_TRUE(icon.ProgressPanel->IsActive());
  EXPECT_FALSE(icon.UsagesPanel->IsActive());
  EXPECT_TRUE(icon.ActiveCheckContainer->IsActive());
  EXPECT_EQ(stars(), std::pair(false, false));

  icon.UpdateIcon(MakeCharm({.Level = 0, .Uses = 9}), false, true);
  EXPECT_EQ(icon.ExperienceText->GetText(), "3/7");
  EXPECT_TRUE(icon.ProgressPanel->IsActive()) << "uses of a charm that the player lacks don't count";
  EXPECT_TRUE(icon.SelectedFrame->IsActive());

  // The icon holds charm 1, so an update for charm 2 is ignored and the level stays at the 0 of
  // the update before.
  icon.UpdateIcon(MakeCharm({.Id = 2, .Level = 5}), true, true);
  EXPECT_EQ(icon.LevelText->GetText(), "0") << "another charm";

  icon.SetCooldownTimer(TimeSpan::FromSeconds(2));
  EXPECT_TRUE(icon.CooldownContainer->IsActive());
  // After 1.5 of 2 seconds the timer still runs. One more second makes 2.5 and ends it.
  stage.Wait(1.5f);
  EXPECT_FALSE(icon.ExperienceContainer->IsActive());
  stage.Wait(1);
  EXPECT_FALSE(icon.CooldownContainer->IsActive());
  EXPECT_TRUE(icon.ExperienceContainer->IsActive());
}

TEST(CharmsInfoDetailView, HasATextForEveryStateOfACharm) {
  Stage stage;
  auto& view = stage.Open<CharmsInfoDetailView>();
  // The flags stand for usable, used up and not owned. The last case has 2 uses, but at level 0
  // they don't count.
  const struct {
    Sample Charm;
    std::vector<bool> Shown;
  } cases[] = {
      {{.Level = 1, .Uses = 2}, {true, false, false}},
      {{.Level = 1, .Uses = 0}, {false, true, false}},
      {{.Level = 0, .Uses = 2}, {false, false, true}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    view.ShowCharmInfo(MakeCharm(each.Charm), false);
    // A null charm must change nothing, so the checks below still find the texts of the call
    // before.
    view.ShowCharmInfo(nullptr, false);
    EXPECT_EQ(view.CharmName->GetText(), "Ember");
    EXPECT_EQ(std::vector({view.SkillsText->Owner().IsActive(), view.NoUsagesSkillText->IsActive(),
                           view.NotOwnedSkillsText->Owner().IsActive()}),
              each.Shown);
    EXPECT_EQ(std::vector({view.ChargingText->Owner().IsActive(), view.NoUsagesChargingText->IsActive(),
                           view.NotOwnedChargingText->Owner().IsActive()}),
              each.Shown);
  }
}

TEST(CharmsToggleButton, ReportsOnlyThatItIsSwitchedOn) {
  Stage stage;
  auto& group = stage.Open<ToggleGroup>();
  Strings clicked;
  const auto open = [&](const char* name) -> CharmsToggleButton& {
    auto& button = stage.Open<CharmsToggleButton>();
    button.SetToggleGroup(&group);
    button.OnClick += [&clicked, name] { clicked.emplace_back(name); };
    return button;
  };
  auto& basic = open("basic");
  auto& advanced = open("advanced");
  basic.SetAsSelected();
  advanced.SetAsSelected();
  // Selecting the second button switches the first one off through the group, and that raises no
  // OnClick: two selections, two entries.
  EXPECT_FALSE(basic.Control->IsOn());
  EXPECT_THAT(clicked, ElementsAre("basic", "advanced"));
  advanced.SetAsSelected();
  EXPECT_EQ(clicked.size(), 3u) << "selecting it again counts too";
}

TEST(ConditionalScrollView, StaysStillWhileItsContentFits) {
  Stage stage;
  auto& view = stage.Open<ConditionalScrollView>();
  // The viewport is 100 by 100, and only directions that scroll count. In the first case the width
  // of 900 is ignored and the height of 50 fits, so the view is clamped. In the third the width
  // counts as well and overflows. With no direction at all, the movement is elastic although the
  // content fits.
  const struct {
    bool Horizontal, Vertical;
    Vector2 Content;
    MovementType Movement;
  } cases[] = {
      {false, true, {900, 50}, MovementType::Clamped},
      {false, true, {50, 900}, MovementType::Elastic},
      {true, true, {900, 50}, MovementType::Elastic},
      {false, false, {50, 50}, MovementType::Elastic},
  };
  view.Scroll->Viewport->SetSize(Axis::Horizontal, 100);
  view.Scroll->Viewport->SetSize(Axis::Vertical, 100);
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    view.Scroll->Horizontal = each.Horizontal;
    view.Scroll->Vertical = each.Vertical;
    view.Scroll->Content->SetSize(Axis::Horizontal, each.Content.X);
    view.Scroll->Content->SetSize(Axis::Vertical, each.Content.Y);
    // The view sets the movement during a frame, so it is read after a step.
    stage.Step();
    EXPECT_EQ(*view.Scroll->Movement, each.Movement);
  }
}

}  // namespace
}  // namespace qs::charms
