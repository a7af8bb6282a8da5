/*
 * Adds a sample of each details popup while static objects are initialised. Each sample carries a
 * function that builds a new payload whenever it is called, so no state passes from one showing to
 * the next.
 */
#include "client/features/crm/testing/fake_crm_item.h"
#include "client/features/crm/testing/fake_crm_payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::crm {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

std::function<std::shared_ptr<views::IPayloadInjector>()> CrmWith(const char* target) {
  // Only the pointer is captured, so the target must outlive the function; the string literals
  // below do.
  return [target] {
    const std::string method = R"({"type": "image_popup", "target": )" + std::string(target) + "}";
    return views::Payload<std::shared_ptr<ICrmPayload>>(
        std::make_shared<FakeCrmPayload>(std::make_shared<FakeCrmItem>("offer", method)));
  };
}

const bool kDetailsAreAdded =
    ViewSample::Add(ViewDefinitions::UserDetailsCrm, {.Payload = CrmWith(R"({"type": "user_provided_detail"})")}) &&
    ViewSample::Add(ViewDefinitions::ConnectToFacebookPopup, {.Payload = CrmWith(R"({"type": "facebook_connect"})")});

}  // namespace
}  // namespace qs::crm
