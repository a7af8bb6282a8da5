/*
 * Checks that an exception from a CRM listener reaches monitoring without disturbing the player.
 * The service raises InvocationError, the reporter that was subscribed by Initialize passes it on,
 * and the test reads the recorded exception, its source and its severity.
 */
#include <gtest/gtest.h>

#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/crm/crm_service.h"
#include "client/features/crm/impl/crm_failure_reporter.h"
#include "client/gui/errors/test/errors_test.h"

namespace qs::crm {
namespace {

// Its methods do nothing, since the test needs just the InvocationError event that it inherits
// from ICrmService.
struct TestCrm final : ICrmService {
  bool Initialise(int, int, std::optional<int>) override { return true; }
  void Subscribe(CrmDeliveryKind, const CrmTargetKinds&, Listener) override {}
  void Unsubscribe(CrmDeliveryKind, const CrmTargetKinds&, const Listener&) override {}
  void SubscribeToRemoving(CrmDeliveryKind, const CrmTargetKinds&, Listener) override {}
  void UnsubscribeFromRemoving(CrmDeliveryKind, const CrmTargetKinds&, const Listener&) override {}
  bool IsEnabled() const override { return true; }
  void SetIsEnabled(bool) override {}
  void Add(std::shared_ptr<api::crm::ICrm>, bool, bool) override {}
  void ClearQueue() override {}
  void Retire(ICrmItem&) override {}
  void Postpone(const std::shared_ptr<ICrmItem>&, Listener) override {}
};

class CrmFailureReporterTest : public errors::ErrorsTest {};

TEST_F(CrmFailureReporterTest, ReportsAFailedListenerWithoutAPopup) {
  const auto crm = std::make_shared<TestCrm>();
  auto& container = _stage.Container();
  container.Instance(crm).As<ICrmService>();
  app::BindSlot(container, "CrmFailureReporter");
  // Has to come before the event is raised; otherwise nobody listens and nothing is recorded.
  container.Get<CrmFailureReporter>().Initialize();

  crm->InvocationError(std::make_exception_ptr(Exception("offer")));
  ASSERT_EQ(_monitoring->Exceptions.size(), 1u);
  EXPECT_EQ(MessageOf(_monitoring->Exceptions[0].Exception), "offer");
  EXPECT_EQ(Recorded("source") + " " + Recorded("severity"), "CrmException Silent");
  // Silent severity means that the UI does not enter the Error state.
  EXPECT_FALSE(IsActive(app::UIState::Error));
}

}  // namespace
}  // namespace qs::crm
