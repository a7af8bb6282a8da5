/*
 * Sends texts through the input validation with scripted answers of the profanity route, and
 * follows the returned task, the loading panel and the reported errors. The fake panel and
 * reporter are bound into the validator before the client starts. Check plays one request, after
 * which the task holds the accepted text or waits for the player to close an error.
 */
#include "client/features/slots/services/impl/profanity_check.h"

#include <gmock/gmock.h>

#include "client/boot/testing/client_stage.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/gui/views/interaction_manager.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::slots {
namespace {

constexpr const char* kProfanityRoute = "POST /api/profanity_check";

struct LoadingPanel final : Object, views::IInteractionManager {
  int BlackPanels = 0;

  // Adds 1 only for a black background, while the end always takes 1 away. The count returns to 0
  // only if the process was begun with one.
  void BeginLoadingProcess(bool isBlackBackgroundNeeded) override { BlackPanels += isBlackBackgroundNeeded; }
  void EndLoadingProcess() override { --BlackPanels; }
  void BeginInputBlocking() override {}
  void EndInputBlocking() override {}
};

class ProfanityCheckTest : public testing::Test {
 protected:
  ProfanityCheckTest() {
    _stage.Container().Instance(_panel).As<views::IInteractionManager>().OnlyInto<ProfanitySlotMetaInputValidator>();
    _stage.Container().Instance(_errors).As<errors::IErrorReporter>().OnlyInto<ProfanitySlotMetaInputValidator>();
    _stage.StartToLobby();
  }

  Task<std::string> Check(const std::string& text, ScriptedAnswer answer) {
    // The answer must be queued before Validate sends its request.
    _stage.Backend().AnswerOnce(kProfanityRoute, std::move(answer));
    auto checked = _stage.Get<IStringInputValidationOperation>().Validate(text);
    EXPECT_EQ(_panel->BlackPanels, 1);
    _stage.Wait(1);
    // The panel is gone even when an error is still open.
    EXPECT_EQ(_panel->BlackPanels, 0);
    return checked;
  }

  const std::shared_ptr<LoadingPanel> _panel = Make<LoadingPanel>();
  const std::shared_ptr<errors::RecordingErrorReporter> _errors = Make<errors::RecordingErrorReporter>();
  app::ClientStage _stage;
};

TEST_F(ProfanityCheckTest, AcceptsATextThatPassedUnchanged) {
  const auto checked = Check("Rex & Co", {.Body = R"({"text": "Rex & Co", "profanity_check_passed": true})"});
  EXPECT_EQ(checked.Result(), "Rex & Co");
  EXPECT_EQ(_stage.Backend().Sent(kProfanityRoute).at(0).Parameter("text"), "Rex & Co");
  EXPECT_THAT(_errors->Reports, testing::IsEmpty());
}

TEST_F(ProfanityCheckTest, FailsOnceThePlayerHasClosedTheError) {
  constexpr const char* kRefused = "ERROR_PET_NAMING_PROFANITY_CHECK_DESCRIPTION";
  // The second row passes the check, but "rex" comes back for "Rex", and a changed text counts as
  // refused.
  const std::pair<ScriptedAnswer, std::string> cases[] = {
      {{.Body = R"({"text": "Rex", "profanity_check_passed": false})"}, kRefused},
      {{.Body = R"({"text": "rex", "profanity_check_passed": true})"}, kRefused},
      {{.Status = 500}, "ERROR_GAME_UNHANDLED"},
  };
  for (const auto& [answer, description] : cases) {
    SCOPED_TRACE(answer.Body);
    const auto checked = Check("Rex", answer);
    // Empties the list for the next case, as the cases share one reporter.
    const auto reports = std::exchange(_errors->Reports, {});
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].Reported.Description, description);
    EXPECT_FALSE(checked.IsDone());

    // Stands for the player closing the error, which lets the task end.
    reports[0].Callback();
    _stage.WaitUntil([&] { return checked.IsDone(); });
    EXPECT_THROW(checked.Result(), Exception);
    EXPECT_EQ(checked.Failure(), reports[0].Reported.Exception());
    EXPECT_EQ(As<ProfanityFilterException>(checked.Failure()) != nullptr, description == kRefused);
  }
}

}  // namespace
}  // namespace qs::slots
