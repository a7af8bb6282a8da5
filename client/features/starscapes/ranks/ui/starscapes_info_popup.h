#pragma once

#include "client/features/starscapes/starscapes_info_page.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/payload.h"
#include "client/gui/widgets/scrollable_pages_main_view.h"

namespace qs::starscapes {

class StarscapesScrollablePagesView final : public widgets::ScrollablePagesMainView {
 public:
  // Turns to the page at once. Before the first frame there are no dots yet, so it waits until then.
  void SetPageIndex(int index);

 protected:
  void OnStart() override;

 private:
  bool _hasStarted = false;
  int _firstPage = 0;
};

// Explains the star map, page by page.
class StarscapesInfoView final : public views::BaseClosableView {
 public:
  void SetPage(StarscapesInfoPage page) { _scrollablePagesView->SetPageIndex(static_cast<int>(page)); }

 private:
  Ref<StarscapesScrollablePagesView> _scrollablePagesView{"_scrollablePagesView"};
};

class StarscapesInfoPresenter final : public views::BaseClosablePresenter<StarscapesInfoView>,
                                      public views::IPayloadReceiver<StarscapesInfoPage> {
 public:
  void SetPayload(StarscapesInfoPage page) override { _initialPage = page; }
  void Initialize() override {
    View().CloseClicked += {this, &StarscapesInfoPresenter::CloseView};
    View().SetPage(_initialPage);
  }

 private:
  StarscapesInfoPage _initialPage = StarscapesInfoPage::Intro;
};

}  // namespace qs::starscapes
