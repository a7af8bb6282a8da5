#include "client/features/inbox/testing/fake_inbox.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::inbox {
namespace {

// Without a picture, because no test has a server for it. So the popup closes right after it has opened.
std::shared_ptr<views::IPayloadInjector> ItemWithCoins() {
  const auto item = Make<FakeInboxItem>(1, R"({"type": "coins"})");
  item->Picture = "";
  return views::Payload<std::shared_ptr<ICrmInboxItem>>(item);
}

const bool kIsAdded = views::ViewSample::Add(views::ViewDefinitions::CrmLobbyView, {.Payload = ItemWithCoins});

}  // namespace
}  // namespace qs::inbox
