#include "client/views/quellstar_view_manager_extensions.h"

#include <gtest/gtest.h>

#include "client/views/payload.h"
#include "client/views/quellstar_view_manager.h"
#include "client/views/view_definitions.h"

namespace qs::views {
namespace {

class ViewManager : public IQuellstarViewManager {
 public:
  void OpenView(std::shared_ptr<IViewDefinition> definition, OpenOptions options) override {
    Opened = std::move(definition);
    Options = std::move(options);
  }
  Task<> OpenViewAsync(std::shared_ptr<IViewDefinition>, std::shared_ptr<IPayloadInjector>,
                       CancellationToken) override {
    co_return;
  }
  void AddViewToHistoryOnLayer(const std::string&) override {}
  void AddViewToHistoryOnLayer(const std::string&, std::shared_ptr<IViewDefinition>) override {}
  void ClearHistory(const IManagedView&) override {}
  void ClearHistory(const std::string&) override {}
  void CloseView(IManagedView&) override {}
  void CloseCurrentViewOnLayer(const std::string&) override {}
  void CloseViewOnLayerWithoutOrientationChange(const std::string&) override {}
  bool IsViewOpen(const ViewDefinition&) const override { return false; }
  bool HasViewOnLayer(const std::string&) const override { return false; }

  std::shared_ptr<IViewDefinition> Opened;
  OpenOptions Options;
};

template <class T>
class Presenter : public Object, public IPayloadReceiver<T> {
 public:
  void SetPayload(T payload) override { Given = std::move(payload); }
  T Given;
};

TEST(SharedPopups, AreOpenedWithTheirTextsAndAction) {
  ViewManager viewManager;
  int clicks = 0;
  const Action click([&] { ++clicks; });

  QuellstarViewManagerExtensions::OpenCollectionConcurrentRequestErrorPopup(viewManager, click);
  EXPECT_EQ(viewManager.Opened, std::shared_ptr<IViewDefinition>(ViewDefinitions::CollectionConcurrencyErrorPopup));
  Presenter<popups::InfoPopupViewModel> info;
  viewManager.Options.Payload->Inject(info);
  info.Given.AcceptAction();
  EXPECT_EQ(clicks, 1);
  EXPECT_EQ(info.Given.Configuration.CancelButtonText, "Popup:ERROR_OK_BUTTON");
  EXPECT_TRUE(info.Given.Configuration.HasCancelButton);
  EXPECT_FALSE(info.Given.Configuration.HasOkButton);

  QuellstarViewManagerExtensions::OpenTrophiesGenericReloadDataPopup(viewManager, click);
  EXPECT_EQ(viewManager.Opened, std::shared_ptr<IViewDefinition>(ViewDefinitions::CollectablesTrophiesReloadPopup));
  Presenter<popups::ReloadPopupPayload> reload;
  viewManager.Options.Payload->Inject(reload);
  reload.Given.first();
  EXPECT_EQ(clicks, 2);
  EXPECT_EQ(reload.Given.second.Title, "POPUP:TROPHIES_ERROR_REFRESH_TITLE");
}

}  // namespace
}  // namespace qs::views
