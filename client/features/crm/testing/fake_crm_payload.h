/*
 * Gives a popup under test a payload whose picture and answers the test controls, and lists in
 * order what the popup reports back.
 */
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "base/promise_utils.h"
#include "client/features/crm/crm_payload.h"
#include "engine/graphics/texture.h"

namespace qs::crm {

// Records what a popup reports: "click", "dismiss".
class FakeCrmPayload final : public ICrmPayload {
 public:
  explicit FakeCrmPayload(std::shared_ptr<ICrmItem> item) : _item(std::move(item)) {}

  std::shared_ptr<ICrmItem> CrmItem() const override { return _item; }
  std::shared_ptr<qs::Texture> Texture() const override { return Picture; }
  std::shared_ptr<IPromise<>> ClickCrm(CrmClickData data, bool ignoreEndLocation) override {
    // A plain "click" has no data and respects the end location; other combinations become
    // "another click". The data is checked here, before the next line moves it away.
    Reports->push_back(data.empty() && !ignoreEndLocation ? "click" : "another click");
    ClickData = std::move(data);
    return Answer;
  }
  void CloseCrm() override { Reports->push_back("dismiss"); }

  std::shared_ptr<qs::Texture> Picture = qs::Texture::White();
  CrmClickData ClickData;  // of the last click
  // Replace it with a pending promise to hold a click open.
  std::shared_ptr<IPromise<>> Answer = FulfilledPromise();
  // Shared, so a test can keep the list and read it after the popup has dropped the payload.
  std::shared_ptr<std::vector<std::string>> Reports = std::make_shared<std::vector<std::string>>();

 private:
  const std::shared_ptr<ICrmItem> _item;
};

}  // namespace qs::crm
