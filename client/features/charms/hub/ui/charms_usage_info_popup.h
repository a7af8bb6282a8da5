#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/payload.h"
#include "client/gui/widgets/localizable.h"

namespace qs::charms {

// Explains how many uses a charm can have.
class CharmsUsageInfoPopupView final : public views::BaseClosableView {
 public:
  Ref<widgets::Localizable> InfoText{"_infoText"};  // the template has its key
};

// The payload is the number of uses.
class CharmsUsageInfoPopupPresenter final : public views::BaseClosablePresenter<CharmsUsageInfoPopupView>,
                                            public views::IPayloadReceiver<int> {
 public:
  void SetPayload(int maxUses) override { _maxUses = maxUses; }
  void Initialize() override {
    View().InfoText->Translate("", {_maxUses});
    View().CloseClicked += {this, &CharmsUsageInfoPopupPresenter::CloseView};
  }

 private:
  int _maxUses = 0;
};

}  // namespace qs::charms
