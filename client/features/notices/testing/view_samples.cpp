/*
 * Registers one sample notice as the payload for five notice views, by way of a constant whose
 * initializer runs the loop.
 */
#include "api/notices/records.h"
#include "client/features/notices/ui/player_notices_payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::notices {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

// The single default action gives the popup its one button, and the link in the body exercises the
// conversion of links.
std::shared_ptr<views::IPayloadInjector> NoticeWithOneButton() {
  const auto details = std::make_shared<api::notices::NoticeDetail>();
  details->Title = "New terms";
  details->Body = "Please read [them](https://example.test/terms).";
  details->Action = {std::make_shared<api::notices::ActionList>()};
  return views::Payload(std::make_shared<PlayerNoticesPayload>(std::make_shared<PlayerNotice>(details), nullptr));
}

// The value is of no interest. The function is passed without being called, so no payload is built
// during static initialization.
const bool kAreAdded = [] {
  for (const auto* each :
       {&ViewDefinitions::PlayerNoticeDefault, &ViewDefinitions::PlayerNoticeRich, &ViewDefinitions::PlayerNoticeGdpr,
        &ViewDefinitions::PlayerNoticeAgeGate, &ViewDefinitions::PlayerNoticeAgeAssurance}) {
    ViewSample::Add(*each, {.Payload = NoticeWithOneButton});
  }
  return true;
}();

}  // namespace
}  // namespace qs::notices
