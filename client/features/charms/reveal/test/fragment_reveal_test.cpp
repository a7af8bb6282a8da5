/*
 * Drives the fragment reveal screen from a summon to its summary and on to the next summon. The
 * tests open the screen through a command or the view manager and then wait for buttons to become
 * usable, since these tell which stage the screen has reached. Besides the usual course they cover
 * skipping, a missing character, failed requests, leaving early and opening the screen twice. The
 * number of summons sent is checked so that shards are not spent twice.
 */
#include "client/features/charms/models/charms_selected_model.h"
#include "client/features/charms/parts/fragment_reveal_payload.h"
#include "client/features/charms/parts/show_charms_view_commands.h"
#include "client/features/charms/reveal/test/charms_reveal_fixture.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::charms {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class FragmentRevealTest : public CharmsRevealFixture {
 protected:
  // Performs summon 31 and returns the screen that is now open. The next summon opens another one,
  // so the reference must be fetched again after it.
  FragmentRevealView& SummonFragments() {
    Get<ShowFragmentsRevealViewCommand>().ShowTrade(31, CharmsShardType::Normal, "lobby");
    return Reveal();
  }
  // The cards that the player sees.
  template <class Card>
  std::vector<Card*> Cards(const Ref<GameObject>& parent) {
    return parent->GetAllInChildren<Card>();
  }
  std::vector<std::string> SummaryTexts(const FragmentRevealView& view) {
    std::vector<std::string> texts;
    for (const auto* each : Cards<SummaryFragment>(view.Summary->CardParent)) {
      texts.push_back(each->FragmentName->GetText() + " " + each->FragmentsAmount->GetText());
    }
    return texts;
  }
};

TEST_F(FragmentRevealTest, LeadsFromASummonToTheNext) {
  StartWithCharms();
  auto& view = SummonFragments();
  EXPECT_FALSE(CanTap(view.ContinueButton));
  WaitUntil([&] { return CanTap(view.Summon->NewCharmPanel->ContinueButton); });
  EXPECT_EQ(Get<CharmsSelectedModel>().SelectedCharm().Value(), Charm(2));
  const auto cards = Cards<SummonFragment>(view.Summon->CardParent);
  ASSERT_THAT(cards, SizeIs(2));
  EXPECT_EQ(cards[0]->CharmName->GetText() + cards[0]->Amount->GetText(), "Frost5");
  EXPECT_TRUE(cards[0]->NewCharmLabel->IsActive());
  EXPECT_FALSE(cards[1]->NewCharmLabel->IsActive());
  Wait(3);
  EXPECT_FALSE(CanTap(view.ContinueButton)) << "the new charm waits for the player";
  Tap(view.Summon->NewCharmPanel->ContinueButton);

  WaitUntil([&] { return CanTap(view.ContinueButton); });
  Tap(view.ContinueButton);
  EXPECT_TRUE(view.TopBar->Owner().IsActive());
  EXPECT_EQ(view.TopBar->NormalShardsAmount->Owner().Get<Text>()->GetText(), "150");
  WaitUntil([&] { return CanTap(view.BackButton); });
  EXPECT_THAT(Cards<SummonFragment>(view.Summon->CardParent), IsEmpty());
  // Frost's 4 and Ember's 5 are the current amounts in the fixture's upgrade answer.
  EXPECT_THAT(SummaryTexts(view), ElementsAre("Frost 4/5", "Ember 5/10"));

  // Three clicks without a frame between them must lead to one more summon, which makes two with
  // the first.
  for (int i = 0; i < 3; ++i) view.TradeButton->Control->Click();
  Step(5);
  EXPECT_NE(&Reveal(), &view);
  Wait(1);
  EXPECT_EQ(CountSummons(), 2u);
  EXPECT_THAT(TakeErrors(), IsEmpty());
}

// Whatever runs then, nothing of it goes on, and the end comes once.
TEST_F(FragmentRevealTest, CanBeSkippedAtAnyMoment) {
  StartWithCharms();
  // Tries moments from 0 to about 3.9 seconds, each of them for both the summon and the summary.
  for (float moment = 0; moment < 4; moment += 0.3f) {
    SCOPED_TRACE(moment);
    auto& view = SummonFragments();
    int ends = 0;
    // The summon's end adds 1 and the summary's adds 10, so 11 means that each has come once; a
    // repeated end would give 12 or 21.
    view.Summon->Finished += [&] { ++ends; };
    view.Summary->Finished += [&] { ends += 10; };
    WaitUntil([&] { return *view.SkipButton->Interactable; });
    Wait(moment);
    // At a late moment the summon may have ended by itself, and then there is nothing left to
    // skip.
    if (ends == 0) view.SkipButton->Click();
    EXPECT_EQ(ends, 1);
    Wait(1);
    EXPECT_FALSE(view.Summon->NewCharmPanel->Owner().IsActive());
    EXPECT_THAT(Cards<SummonFragment>(view.Summon->CardParent), SizeIs(2));
    Tap(view.ContinueButton);
    Wait(moment);
    if (ends == 1) Tap(view.SkipButton);
    EXPECT_EQ(ends, 11);
    EXPECT_THAT(SummaryTexts(view), SizeIs(2));
    // Leaves time for a leftover animation to report a second end.
    Wait(6);
    EXPECT_EQ(ends, 11);
    EXPECT_TRUE(CanTap(view.BackButton));
    EXPECT_FALSE(CanTap(view.SkipButton));
  }
}

TEST_F(FragmentRevealTest, GoesOnWithoutTheCharactersOfNewCharms) {
  // Without this bundle Frost's character cannot be loaded, which must cost one minor error and no
  // popup.
  Bundles->Bundles.erase(std::string("CharmsCharacters/") + kFrostArt);
  StartWithCharms();
  auto& view = SummonFragments();
  WaitUntil([&] { return CanTap(view.ContinueButton); });
  EXPECT_THAT(TakeErrors(), ElementsAre(errors::ErrorSeverity::Minor));
  EXPECT_FALSE(IsOpen(*ViewDefinitions::CharmsErrorPopup));
}

TEST_F(FragmentRevealTest, SaysThatASummonHasFailed) {
  const struct {
    const char* Request;
    ScriptedAnswer Answer;
  } cases[] = {
      {kPerform, {.Status = 500}}, {kPerform, {.Fault = Mishap::Drop}}, {kPerform, {.Fault = Mishap::Stall}},
      {kUpgrade, {.Status = 500}}, {kUpgrade, {.Fault = Mishap::Drop}},
  };
  StartWithCharms();
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    // Fails one request; after it the fixture's answer holds again, so the cases do not affect
    // each other.
    Backend().AnswerOnce(each.Request, each.Answer);
    const std::size_t before = CountSummons();
    const int restarts = Restarts();
    SummonFragments();
    WaitForView(*ViewDefinitions::CharmsErrorPopup);
    // One summon is sent whichever request fails, so a failure does not make the game send it
    // again.
    EXPECT_EQ(CountSummons(), before + 1);
    EXPECT_THAT(TakeErrors(), ElementsAre(errors::ErrorSeverity::Major));
    Tap("CharmsDataReloadPopup/_button");
    WaitUntil([&] { return Restarts() > restarts; });
    // The restart must be over and the charms loaded before the next case performs its summon.
    WaitForLobby();
    WaitUntil([&] { return Charms().HasAnyCharms(); });
  }
}

TEST_F(FragmentRevealTest, CountsWhatWasWonEvenIfThePlayerLeaves) {
  StartWithCharms();
  // The answer takes two seconds, so the player is already on the shards screen when it arrives.
  Backend().Answer(kPerform, {.Body = SummonAnswer, .Seconds = 2});
  SummonFragments();
  Get<ShowShardsViewCommand>().Execute("");
  Shards();
  Wait(4);
  EXPECT_EQ(Charm(2)->Level(), 1);
  EXPECT_TRUE(IsOpen(*ViewDefinitions::CharmsShardsView));
  EXPECT_THAT(TakeErrors(), IsEmpty());
}

// As a layer's history does, whoever has put the screen there.
TEST_F(FragmentRevealTest, SpendsNothingWhenItIsOpenedAgainWithTheSamePayload) {
  StartWithCharms();
  // Both openings share this one object, so the second meets a payload whose summon has already
  // been performed.
  const auto payload = views::Payload(FragmentRevealPayload{SummonToReveal{31}, "lobby"});
  auto& manager = Get<views::IQuellstarViewManager>();
  manager.OpenView(ViewDefinitions::NormalFragmentRevealView, {.Payload = payload});
  auto& view = Reveal();
  WaitUntil([&] { return *view.SkipButton->Interactable; });
  Get<ShowShardsViewCommand>().Execute("");
  Shards();
  manager.OpenView(ViewDefinitions::NormalFragmentRevealView, {.Payload = payload});
  WaitForView(*ViewDefinitions::CharmsHub);  // nothing is left to show
  EXPECT_EQ(CountSummons(), 1u);
}

TEST_F(FragmentRevealTest, ShowsOnlyTheSummaryOfFragmentsThatWaited) {
  StartWithCharms();
  Get<ShowFragmentsRevealViewCommand>().ShowSummary("lobby");
  auto& view = Reveal();
  WaitUntil([&] { return CanTap(view.BackButton); });
  EXPECT_THAT(SummaryTexts(view), ElementsAre("Frost 4/5", "Ember 5/10"));
  EXPECT_FALSE(view.TradeButton->Owner().IsActive());
  EXPECT_EQ(CountSummons(), 0u);
  // Back leads to the shards screen, although the source passed in was the lobby.
  Tap(view.BackButton);
  Shards();
}

}  // namespace
}  // namespace qs::charms
