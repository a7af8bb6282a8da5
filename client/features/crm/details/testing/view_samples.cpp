#include "client/features/crm/crm_payload.h"
#include "client/features/crm/testing/fake_crm_item.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"
#include "engine/graphics/texture.h"

namespace qs::crm {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

// A popup that nobody has tapped yet.
struct UntouchedCrm final : ICrmPayload {
  explicit UntouchedCrm(const std::string& target)
      : _item(std::make_shared<FakeCrmItem>("offer", R"({"type": "image_popup", "target": )" + target + "}")) {}

  std::shared_ptr<ICrmItem> CrmItem() const override { return _item; }
  std::shared_ptr<qs::Texture> Texture() const override { return _picture; }
  std::shared_ptr<IPromise<>> ClickCrm(CrmClickData data, bool) override {
    return _item->Clicked(std::move(data), CrmAction::Secondary);
  }
  void CloseCrm() override {}

 private:
  const std::shared_ptr<FakeCrmItem> _item;
  const std::shared_ptr<qs::Texture> _picture = Make<qs::Texture>(4, 2);
};

std::function<std::shared_ptr<views::IPayloadInjector>()> CrmWith(const char* target) {
  return [target] { return views::Payload<std::shared_ptr<ICrmPayload>>(std::make_shared<UntouchedCrm>(target)); };
}

const bool kDetailsAreAdded =
    ViewSample::Add(ViewDefinitions::UserDetailsCrm, {.Payload = CrmWith(R"({"type": "user_provided_detail"})")}) &&
    ViewSample::Add(ViewDefinitions::ConnectToFacebookPopup, {.Payload = CrmWith(R"({"type": "facebook_connect"})")});

}  // namespace
}  // namespace qs::crm
