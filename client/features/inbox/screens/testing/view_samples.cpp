#include "client/features/inbox/testing/fake_inbox.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::inbox {
namespace {

std::shared_ptr<views::IPayloadInjector> ItemWithCoins() {
  return views::Payload<std::shared_ptr<ICrmInboxItem>>(Make<FakeInboxItem>(1, R"({"type": "coins"})"));
}

const bool kIsAdded = views::ViewSample::Add(views::ViewDefinitions::CrmLobbyView, {.Payload = ItemWithCoins});

}  // namespace
}  // namespace qs::inbox
