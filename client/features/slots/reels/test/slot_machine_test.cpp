/*
 * Drives whole machines on a test stage and compares what each row shows with the rewards that
 * were sent. The fixture builds either strips or columns from the same three symbols, Spin and
 * StopAndWait play a round, and Shown turns the displayed objects back into strings such as
 * "bar500". Completions counts the completion events, so a test can tell a reported stop from a
 * skipped one. The waiting times rest on the default settings of ReelParameters.
 */
#include <gmock/gmock.h>

#include <map>

#include "api/shared/records.h"
#include "client/features/slots/reels/slot_machine_component.h"
#include "client/features/slots/slot_machine_template_configuration.h"
#include "engine/graphics/canvas_parts.h"
#include "engine/graphics/sprite.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/stage.h"

namespace qs::slots {
namespace {

using api::shared::RewardType;
using testing::ElementsAre;
using testing::IsEmpty;
using Policy = StopSpinAnimationPolicy;

constexpr int kReels = 3;
constexpr int kRows = 3;
constexpr float kRowHeight = 70.3f;  // not exact as a float

ReelRewardData Prize(int reel, int row, int symbol, std::int64_t amount, RewardType type = RewardType::Coins) {
  auto reward = std::make_shared<api::shared::ValueReward>();
  reward->Type = type;
  reward->Value = amount;
  return {reel, row, symbol, {reward}};
}

// Three reels of three rows. The symbols are "blank", "bar" (which shows its amount while it spins) and "seven".
class SlotMachineTest : public testing::Test {
 protected:
  // All reels share one provider, and one symbol template serves both the spinning and the landed
  // symbols. The order of the definitions sets the ids: bar is 1 and seven is 2.
  SlotMachineTest() {
    const auto provider = GrowTemplate<SymbolViewDataProvider>(Growth::Full);
    auto& images = *provider->Get<SymbolViewDataProvider>();
    images.LoseImages.Clear();
    images.WinImages.Clear();
    Define(images.LoseImages.Add(), "blank");
    Define(images.WinImages.Add(), "bar").HasText = true;
    Define(images.WinImages.Add(), "seven");
    for (int i = 0; i < kReels; ++i) Configuration->ReelDataProviders.Add().Set(provider);
    Configuration->SpinningSymbolTemplate.Set(Symbol);
  }

  SymbolDefinition& Define(SymbolDefinition& definition, const std::string& name) {
    const auto sprite = std::make_shared<Sprite>();
    SpriteNames[sprite.get()] = name;
    definition.Sprite = sprite;
    definition.WinTemplate.Set(Symbol);
    return definition;
  }

  template <class Parameters>
  std::vector<Handle<Parameters>> AddReels(BaseSlotMachineComponent& machine) {
    Machine = &machine;
    machine.ReelAnimationsCompleted += [this] { ++Completions; };
    std::vector<Handle<Parameters>> reels;
    std::vector<Handle<ReelRewardsView>> views;
    for (int i = 0; i < kReels; ++i) {
      GameObject& window = machine.Owner().AddChild("Window");
      window.Rect().SetAnchoredPosition({100.0f * i, 0});
      reels.push_back(&window.AddChild("Reel").Add<Parameters>());
      views.push_back(&window.AddChild("Rewards").Add<ReelRewardsView>());
      for (const auto& child : window.Children()) child->Rect().SetSizeDelta({100, kRows * kRowHeight});
    }
    machine.ReelRewardsViews = views;
    machine.SetConfiguration(Configuration);
    return reels;
  }

  void BuildStrips() {
    auto& machine = Stage.Canvas().AddChild("Machine").Add<SlotMachineComponent>();
    machine.Rows = AddReels<ReelParameters>(machine);
    // Init builds the controllers from Rows, so it comes after they are assigned.
    machine.Init();
  }

  void BuildColumns() {
    auto& machine = Stage.Canvas().AddChild("Machine").Add<SlotMachineWithSymbolsAsReelsComponent>();
    machine.Reels = AddReels<ReelParametersWithSymbolsAsReels>(machine);
    const auto subReel = GrowTemplate<ReelParameters>(Growth::Full);
    // Each sub-reel sits in a window one slot high, so it must have a single row.
    subReel->Get<ReelParameters>()->WinSlotCount = 1;
    for (const auto& column : machine.Reels) column->ReelTemplate.Set(subReel);
    machine.Init();
  }

  void Spin(const std::vector<ReelRewardData>& rewards, int framesBeforeResult = 5) {
    Machine->PlaySpinAnimation();
    // The amount of 1 marks symbols that only flash by. A bar that landed by mistake would read
    // "bar1" and fail the comparison.
    Machine->SetPossibleRewards({Prize(0, 0, 1, 1)});
    Stage.Step(framesBeforeResult);
    Machine->SetReelRewards(rewards);
  }

  void StopAndWait() {
    const int before = Completions;
    Machine->StopSpinAnimation(Policy::Sequencial, {}, 0.1f);
    Stage.WaitUntil([&] { return Completions > before; });
  }

  // What the reel's part shows exactly in each row, from the bottom.
  std::vector<std::string> Shown(int reel, const char* part = "Reel") const {
    std::vector<std::string> rows(kRows);
    const GameObject& shown = *Machine->Owner().Child(reel).FindChild(part);
    for (const auto* symbol : shown.GetAllInChildren<SlotMachineSymbolProperties>()) {
      const auto* clip = symbol->Owner().GetInParents<IMask>();
      for (int row = 0; row < kRows; ++row) {
        const Vector3 place = Machine->GetSlotPosition(reel, row);
        if ((symbol->Rect().Position() - place).Length() > 0.1f) continue;
        // In a column, a sub-reel's spare symbol rests one slot below its own window, right where
        // the next lower row is. Checking the mask's centre as well keeps such clipped symbols
        // out.
        if (clip && (dynamic_cast<const Component*>(clip)->Rect().Position() - place).Length() > 0.1f) continue;
        rows[row] += SpriteNames.at(symbol->SymbolImage->GetSprite().get()) + symbol->CoinsAmountText->GetText();
      }
    }
    return rows;
  }
  std::vector<std::string> Wins(int reel) const { return Shown(reel, "Rewards"); }
  float Position(int reel) const { return Machine->Owner().Child(reel).Child(0).Rect().LocalPosition().Y / kRowHeight; }

  qs::Stage Stage;
  std::shared_ptr<GameObject> Symbol = GrowTemplate<SlotMachineSymbolProperties>(Growth::Full);
  std::shared_ptr<app::SlotMachineTemplateConfiguration> Configuration = Make<app::SlotMachineTemplateConfiguration>();
  std::map<const Sprite*, std::string> SpriteNames;
  Handle<BaseSlotMachineComponent> Machine;
  int Completions = 0;
};

// Id 9 is past the last image and becomes seven, and id 0 lands as a losing symbol without a win.
// Seventeen frames scroll 10.6 slots, so 59 frames pass more than the 32 slots of a loop, and the
// results arrive all around it. The reel shows seven without its amount, the rewards view with it.
TEST_F(SlotMachineTest, StopsOnItsSymbolsWheneverTheResultArrivesAlsoWhenSkipped) {
  for (int frames = 0; frames < 60; ++frames) {
    for (const bool isSkipped : {false, true}) {
      SCOPED_TRACE(std::to_string(frames) + (isSkipped ? " frames, skipped" : " frames"));
      if (Machine) DestroyNow(Machine->Owner());
      BuildStrips();
      Spin({Prize(0, 0, 1, 500), Prize(0, 2, 9, 700), Prize(2, 1, 0, 900)}, frames);
      isSkipped ? Machine->SkipAnimations() : StopAndWait();
      ASSERT_THAT(Shown(0), ElementsAre("bar500", "blank", "seven"));
      ASSERT_THAT(Shown(1), ElementsAre("blank", "blank", "blank"));
      ASSERT_THAT(Shown(2), ElementsAre("blank", "blank", "blank"));
      ASSERT_THAT(Wins(0), ElementsAre("bar500", "", "seven700"));
      ASSERT_THAT(Wins(2), ElementsAre("", "", ""));
    }
  }
  // Only the 60 rounds that were not skipped report completion.
  EXPECT_EQ(Completions, 60);
}

TEST_F(SlotMachineTest, SlowsDownOverTheLastSlotsAndDrawsFewSymbols) {
  BuildStrips();
  Spin({}, 17);  // at -10.6, so the landing window begins at symbol 18
  Machine->StopSpinAnimation(Policy::Custom, {0, 0, 1}, 0);
  // The trigger is at -16, two slots before the landing at -18, and the jump puts the reel exactly
  // there.
  Stage.WaitUntil([&] { return Position(0) <= -15.99f; });
  EXPECT_NEAR(Position(0), -16, 0.001f);
  Stage.Wait(0.5f);
  EXPECT_NEAR(Position(0), -18, 0.001f);
  EXPECT_EQ(Completions, 0);
  Stage.WaitUntil([&] { return Completions == 1; });

  Machine->PlaySpinAnimation();
  // The position wraps once it is below -64 and comes back below 32, hence the bounds, with one
  // slot to spare for a frame's step.
  for (int frame = 0; frame < 400; ++frame) {
    Stage.Step();
    ASSERT_THAT(Position(0), testing::AllOf(testing::Ge(-65), testing::Le(32)));
  }
  EXPECT_EQ(Machine->Owner().Child(0).Child(0).ChildCount(), kRows + 1);
}

TEST_F(SlotMachineTest, KeepsABlockedReelStillAndShowsItsWinsOnlyOnASkip) {
  BuildStrips();
  Machine->SetBlockedReels({0});
  Spin({Prize(0, 1, 2, 100), Prize(1, 1, 2, 200)});
  StopAndWait();
  EXPECT_EQ(Position(0), 0);
  EXPECT_THAT(Wins(0), ElementsAre("", "", ""));
  EXPECT_THAT(Wins(1), ElementsAre("", "seven200", ""));

  Machine->SkipAnimations();
  // SetPossibleRewards refilled this reel too, yet its slots are redrawn only for a new index or a
  // new result, so the first losing pictures stay.
  EXPECT_THAT(Shown(0), ElementsAre("blank", "blank", "blank"));
  EXPECT_THAT(Wins(0), ElementsAre("", "seven100", ""));
}

// After 0.6 seconds the first of the timers at 0.5, 1 and 1.5 has fired and two are pending. Both
// a skip and a new spin must cancel those, or reels of the second spin would stop without a
// request of their own.
TEST_F(SlotMachineTest, AnEarlierSpinsTimersDoNotStopTheNextSpin) {
  BuildStrips();
  for (const bool isSkipped : {true, false}) {
    Spin({});
    Machine->StopSpinAnimation(Policy::Sequencial, {}, 0.5f);
    Stage.Wait(0.6f);
    if (isSkipped) Machine->SkipAnimations();
    Spin({});
    Stage.Wait(10);
    EXPECT_EQ(Completions, 0);
    StopAndWait();
    Stage.Wait(10);
    EXPECT_EQ(std::exchange(Completions, 0), 1);
  }
}

// Blocking reel 0 in mid-stop lets its old stop run on into the next spin. Its end must neither
// show the new 600 nor count, so completion waits for reel 2 at 10 seconds.
TEST_F(SlotMachineTest, AReelThatStillSlowsDownFromTheLastSpinDoesNotCountForTheNext) {
  BuildStrips();
  Spin({Prize(0, 0, 1, 500)});
  Machine->StopSpinAnimation(Policy::Custom, {0, 0, 0}, 0);
  Stage.Step(2);
  Machine->SetBlockedReels({0});
  Spin({Prize(0, 1, 1, 600)}, 0);
  Machine->StopSpinAnimation(Policy::Custom, {0, 0, 10}, 0);
  Stage.Wait(9);
  EXPECT_EQ(Completions, 0);
  EXPECT_THAT(Wins(0), ElementsAre("", "", ""));
  Stage.Wait(9);
  EXPECT_EQ(Completions, 1);
}

// Reels 1 and 2 stop through their first timers at 5 seconds. The later ones, due at 14, find idle
// reels and change nothing.
TEST_F(SlotMachineTest, ASecondStopRequestNeitherDelaysNorRepeatsTheEnd) {
  BuildStrips();
  Spin({Prize(0, 0, 1, 500)});
  Machine->StopSpinAnimation(Policy::Custom, {0, 5, 5}, 0);
  Stage.Wait(4);
  Machine->StopSpinAnimation(Policy::Custom, {10, 10, 10}, 0);
  Stage.Wait(5);
  EXPECT_EQ(Completions, 1);
  Stage.Wait(10);
  EXPECT_EQ(Completions, 1);
  EXPECT_THAT(Wins(0), ElementsAre("bar500", "", ""));
}

// With 5 seconds a turn, reel 1 is told to stop at 10 and reel 2 at 15, though reel 0 is blocked.
// A loop of 32 slots at 20 a second plus the 0.3 second animation takes 1.9 seconds, within the 3
// waited.
TEST_F(SlotMachineTest, SequentialDelaysCountBlockedReelsToo) {
  BuildStrips();
  Machine->SetBlockedReels({0});
  Spin({Prize(1, 0, 1, 500), Prize(2, 0, 1, 500)});
  Machine->StopSpinAnimation(Policy::Sequencial, {}, 5);
  for (const int reel : {1, 2}) {
    Stage.Wait(reel == 1 ? 10 : 2);
    EXPECT_EQ(Wins(reel)[0], "");
    Stage.Wait(3);  // a whole loop of the reel and the stop animation take less
    EXPECT_EQ(Wins(reel)[0], "bar500");
    EXPECT_EQ(Completions, reel == 2);
  }
}

// Two delays for three reels are refused as a whole, so not even the first two stop.
TEST_F(SlotMachineTest, StopsNothingWithoutADelayForEachReel) {
  BuildStrips();
  Spin({});
  const LogLines errors(LogLevel::Error);
  Machine->StopSpinAnimation(Policy::Custom, {0, 0}, 0);
  Stage.Wait(10);
  EXPECT_THAT(errors(), ElementsAre(testing::HasSubstr("Provide delay durations")));
  EXPECT_EQ(Completions, 0);
}

// Both prizes land on one position: the sub-reel gets just the first, while the rewards view shows
// both. Sub-reels that won stay hidden through later spins but still run, so the column's count
// can reach zero. The skipped spin adds no completion, which leaves 2 for three spins.
TEST_F(SlotMachineTest, AColumnKeepsItsWinsInPlaceOfTheirReels) {
  BuildColumns();
  Spin({Prize(1, 0, 1, 500), Prize(1, 0, 2, 600)});
  StopAndWait();
  EXPECT_THAT(Shown(1), ElementsAre("", "blank", "blank"));
  EXPECT_THAT(Wins(1), ElementsAre("bar500seven600", "", ""));

  Spin({Prize(1, 2, 2, 700)});
  Machine->SkipAnimations();
  Spin({});
  StopAndWait();
  EXPECT_THAT(Shown(1), ElementsAre("", "blank", ""));
  EXPECT_THAT(Wins(1), ElementsAre("bar500seven600", "", "seven700"));
  EXPECT_EQ(Completions, 2);
}

TEST_F(SlotMachineTest, ShowsGemsOnlyOnASymbolThatHasThem) {
  BuildStrips();
  Spin({Prize(0, 0, 1, 25, RewardType::Gems), Prize(0, 1, 1, 500)});
  Machine->SkipAnimations();
  const auto wins = Machine->ReelRewardsViews[0]->Owner().GetAllInChildren<SlotMachineSymbolProperties>();
  ASSERT_EQ(wins.size(), 2u);
  EXPECT_EQ(wins[0]->GemsAmountText->GetText(), "25");
  EXPECT_THAT(wins[0]->CoinsAmountText->GetText(), IsEmpty());
  EXPECT_TRUE(wins[0]->GemsContainer->IsActive());
  EXPECT_FALSE(wins[1]->GemsContainer->IsActive());

  const ReelRewardData gems = Prize(0, 0, 1, 25, RewardType::Gems);
  // The object showed gems before, and a definition without text must switch the container off
  // again.
  wins[0]->SetupSymbolVisuals({Configuration->ReelDataProviders[0].Original().LoseImages[0], gems, Color()}, false);
  EXPECT_FALSE(wins[0]->GemsContainer->IsActive()) << "a reel shows a losing picture on the same object";

  Machine->ReelRewardsViews[0]->Clear();
  EXPECT_THAT(Wins(0), ElementsAre("", "", ""));
}

}  // namespace
}  // namespace qs::slots
