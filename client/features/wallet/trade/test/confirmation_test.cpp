/*
 * Checks the confirmation question from command to popup and back. Most tests ask through a real
 * command on a stage, act on the popup and compare the collected answers. The last one replaces
 * the views with a recorder and calls the payload's callback directly. Together they pin down that
 * a question has at most one answer, and none when it is withdrawn, overtaken by the bonus or
 * dropped by a restart.
 */
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/features/wallet/trade/test/trade_fixture.h"
#include "client/features/wallet/trade/trade_diamond_command.h"
#include "client/features/wallet/trade/ui/diamond_trade_confirmation_popup.h"
#include "client/features/wallet/trade/ui/diamond_trade_confirmation_view_model.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "client/gui/views/testing/slow_exit.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/assets/grown.h"
#include "engine/scene/scene.h"

namespace qs::wallet {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;
using enum DiamondTradeStatus;

class ConfirmationTest : public TradeFixture {
 protected:
  // Covers the highest cost asked here, 1,500, so a popup stays open until a test lowers the
  // balance.
  ConfirmationTest() { GiveDiamonds(5000); }

  template <class Command = ITradeDiamondCommand>
  void Ask(std::int64_t cost, bool shouldShowFooter = false) {
    // The first call decides the type of command. Later calls in the same test reuse it, whatever
    // their template argument says.
    if (!_command) _command = _stage.Container().Resolve<Command>();
    // Answers are collected in a list, so a second answer or a missing one shows up as a wrong
    // length.
    _command->Execute(cost, shouldShowFooter)->Then([this](DiamondTradeStatus answer) { _answers.push_back(answer); });
    _stage.Wait(1);
  }
  DiamondTradeConfirmationPopup& Popup() {
    return *_stage.Engine().GetScene().FindAll<DiamondTradeConfirmationPopup>().at(0);
  }
  bool IsAsking() {
    return IsOpen(ViewDefinitions::DiamondTradeConfirmationPopup) ||
           IsOpen(ViewDefinitions::DiamondTradeConfirmationBonusPopup);
  }

  std::shared_ptr<ITradeDiamondCommand> _command;
  std::vector<DiamondTradeStatus> _answers;
};

TEST_F(ConfirmationTest, ShowsTheCostAndTheBalance) {
  Ask(1500, true);
  EXPECT_EQ(_stage.TextOf(Popup().BalanceText), "You have 5,000");
  EXPECT_TRUE(Popup().DisclaimerFooter->IsActive());
  // The balance now equals the cost, which is still enough, so the popup must update its text and
  // stay open.
  GiveDiamonds(1500);
  EXPECT_EQ(_stage.TextOf(Popup().CostText), "1,500");
  EXPECT_EQ(_stage.TextOf(Popup().BalanceText), "You have 1,500");
  EXPECT_TRUE(IsAsking());
}

TEST_F(ConfirmationTest, AnswersOnceHoweverFastThePlayerTaps) {
  Ask(50);
  // What the player accepts may be paid before the popup closes.
  _command->Execute(50)->Then([this](DiamondTradeStatus answer) {
    _answers.push_back(answer);
    // Too low a balance counts as a refusal in an open popup. Here it drops from inside the
    // accepting listener, so the test shows that no Cancelled follows the Accepted.
    GiveDiamonds(0);
  });
  _stage.Wait(1);
  auto& popup = Popup();
  // The three taps come without a wait between them, so the later ones arrive before the popup has
  // had time to close.
  popup.ConfirmButton->Click();
  popup.ConfirmButton->Click();
  popup.CloseButton->Click();
  _stage.Wait(1);
  EXPECT_THAT(_answers, ElementsAre(Accepted));
  EXPECT_FALSE(IsAsking());
}

TEST_F(ConfirmationTest, EveryWayOutIsARefusal) {
  // The last way leaves 49 diamonds for a cost of 50, one too few, so the popup gives up by
  // itself.
  const std::function<void()> ways[] = {[&] { Popup().CloseButton->Click(); }, [&] { _stage.PressBack(); },
                                        [&] { GiveDiamonds(49); }};
  for (const auto& leave : ways) {
    // Exactly the cost, so the popup opens normally and nothing but the way out under test can
    // close it.
    GiveDiamonds(50);
    Ask(50);
    leave();
    _stage.Wait(1);
    // Taking the list out empties it, so each way is checked for its own single answer.
    EXPECT_THAT(std::exchange(_answers, {}), ElementsAre(Cancelled));
    EXPECT_FALSE(IsAsking());
  }
}

TEST_F(ConfirmationTest, ClosesWithoutAnAnswerWhenTheBonusIsReady) {
  Ask<ITradeDiamondBonusCommand>(50);
  EXPECT_TRUE(IsOpen(ViewDefinitions::DiamondTradeConfirmationBonusPopup));
  // Taken before the bonus is ready, because the tap below is aimed at this popup while it is on
  // its way out.
  const Handle popup = &Popup();
  _bonuses->Stack.Set(1);
  popup->ConfirmButton->Click();
  _stage.Wait(1);
  EXPECT_FALSE(IsAsking());
  EXPECT_THAT(_answers, IsEmpty());

  // Still the bonus command, and the stack is not set back. The question can be asked and accepted
  // again, so it was the change during the open popup that closed the first one.
  Ask(50);
  Popup().ConfirmButton->Click();
  EXPECT_THAT(_answers, ElementsAre(Accepted));
}

TEST_F(ConfirmationTest, AWithdrawnQuestionHasNoAnswer) {
  const auto original = GrowTemplate<DiamondTradeConfirmationPopup>();
  // Holds the popup in its exit, so its button can still be tapped after the view was closed.
  original->Add<views::SlowExit>();
  _stage.Bundles().Add(ViewDefinitions::DiamondTradeConfirmationPopup->LandscapeAssetPath, original);
  Ask(50);
  _stage.Views().CloseCurrentViewOnLayer(views::ViewLayerNames::Confirmation);
  Popup().ConfirmButton->Click();
  EXPECT_THAT(_answers, IsEmpty());
  // Lets the held exit finish and clears the static callback, so that nothing of it is left for
  // the next test.
  std::exchange(views::SlowExit::Finish, nullptr)();
}

// Waits as a feature's presenter does.
struct Buyer final : Object {
  Task<> Buy(ITradeDiamondCommand& command, CancellationToken token) { co_await command.ExecuteAsync(50, token); }
};

TEST_F(ConfirmationTest, ASoftRestartDropsTheQuestion) {
  const auto command = _stage.Container().Resolve<ITradeDiamondCommand>();
  auto buyer = Make<Buyer>();
  Spawn(buyer->Buy(*command, {}));
  // The test gives up its own reference, so the waiting coroutine is what keeps the buyer alive.
  // The pointer expires when that coroutine is destroyed.
  const std::weak_ptr waiting = std::exchange(buyer, nullptr);
  _stage.Wait(1);
  EXPECT_FALSE(waiting.expired());
  _stage.Restarts().Restart();
  EXPECT_TRUE(waiting.expired());
  // The popup outlasts the restart. Its tap must find no listener and merely close it.
  Popup().ConfirmButton->Click();
  _stage.Wait(1);
  EXPECT_FALSE(IsAsking());
}

TEST(TradeDiamondCommandTest, GivesItsAnswerToTheNextView) {
  const auto container = Make<Container>();
  const auto views = Make<views::RecordingViewManager>();
  container->Instance(views).As<views::IQuellstarViewManager>();
  container->Bind<app::FakeRestartManager>().As<app::IRestartNotifier>();
  // Binds the real installer by its step name, so the test also covers how the command is wired.
  app::BindSlot(*container, "DiamondTradeInstaller");

  const auto command = container->Resolve<ITradeDiamondCommand>();
  const auto answer = command->ExecuteAsync(50, {}, ViewDefinitions::JackpotTowerHomeView);
  EXPECT_TRUE(views->HasOpened(ViewDefinitions::DiamondTradeConfirmationPopup));
  // Plays the player's part: the callback dispatches the answer, and the result is expected at
  // once, without any wait.
  views->PayloadAs<DiamondTradeConfirmationViewModel>().OnTradeAccepted();
  EXPECT_EQ(answer.Result(), Accepted);
  EXPECT_TRUE(views->HasOpened(ViewDefinitions::JackpotTowerHomeView));
  // The recorder now holds the payload of the view opened last, which is the status and no longer
  // the question.
  EXPECT_EQ(views->PayloadAs<DiamondTradeStatus>(), Accepted);
}

}  // namespace
}  // namespace qs::wallet
