/*
 * Checks which message and ids a payment exception reports, and how the intent id provider treats
 * an empty and an absent id.
 */
#include <gmock/gmock.h>

#include "base/container.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/features/payments/payment_exception.h"
#include "client/features/payments/service/impl/intent_id_provider.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

namespace qs::payments {
namespace {

using testing::ElementsAre;
using testing::Pair;

TEST(PaymentExceptionTest, GivesTheReasonOfItsCause) {
  EXPECT_THAT(PaymentException(PaymentError::LoadCatalog, "outer").GetPayload(),
              ElementsAre(Pair("reason", "outer"), Pair("intentId", ""), Pair("productId", "")));

  const auto root = std::make_exception_ptr(std::runtime_error("root"));
  const auto cause = std::make_exception_ptr(Exception("cause", root));
  // Three messages are nested here: "outer" around "cause" around "root". The payload and
  // GetMessage give that of the direct cause, "cause". Without a cause, as above, the exception's
  // own message is the reason.
  const PaymentException failure(PaymentError::ProcessPurchase, "coins", "7", "outer", cause);
  EXPECT_THAT(failure.GetPayload(),
              ElementsAre(Pair("reason", "cause"), Pair("intentId", "7"), Pair("productId", "coins")));
  EXPECT_EQ(GetMessage(std::make_exception_ptr(failure)), "cause");
  EXPECT_EQ(GetMessage(root), "root");
}

TEST(IntentIdProviderTest, RefusesAnAbsentId) {
  const FakePlatform platform;
  const auto container = Make<Container>();
  container->Bind<account::FakeUserService>().As<account::IUserService>();
  const auto provider = container->Create<IntentIdProvider>();
  // An empty id is still a present one, so it is accepted. The absent id then throws, leaves "" in
  // place and logs the one warning that is counted below.
  provider->SetIntentId("");
  EXPECT_THROW(provider->SetIntentId(std::nullopt), InvalidOperationException);
  EXPECT_EQ(provider->GetIntentId(), "");
  EXPECT_EQ(platform.Log->Texts(LogKind::Warning).size(), 1u);
}

}  // namespace
}  // namespace qs::payments
