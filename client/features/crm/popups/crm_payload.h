#pragma once

#include "base/container.h"
#include "client/features/crm/crm_payload.h"

namespace qs::crm {

class ICrmEndLocationModel;
class ICrmModel;

// The payload with which every popup of a CRM is opened. Made by the container:
//
//   _container.Create<CrmPayload>(item, texture);
//
// It drops its reference to the picture with the first report. So the picture is destroyed with the popup, unless a
// lobby tile shows it too.
//
// The next CRM comes only when this one has ended. If its popup is gone before the player has decided, for example
// because a game has closed all popups, the CRM counts as dismissed.
class CrmPayload final : public Object, public ICrmPayload {
 public:
  CrmPayload(std::shared_ptr<ICrmItem> item, std::shared_ptr<qs::Texture> texture)
      : _item(std::move(item)), _texture(std::move(texture)) {}
  ~CrmPayload() override;

  std::shared_ptr<ICrmItem> CrmItem() const override { return _item; }
  std::shared_ptr<qs::Texture> Texture() const override { return _texture; }

  std::shared_ptr<IPromise<>> ClickCrm(CrmClickData data = {}, bool ignoreEndLocation = false) override;
  void CloseCrm() override;

 private:
  const std::shared_ptr<ICrmItem> _item;
  std::shared_ptr<qs::Texture> _texture;
  const std::weak_ptr<ICrmModel> _crms = InjectShared<ICrmModel>();  // gone if the client quits with an open popup
  ICrmEndLocationModel& _endLocation = Inject<ICrmEndLocationModel>();
  bool _hasReported = false;
};

}  // namespace qs::crm
