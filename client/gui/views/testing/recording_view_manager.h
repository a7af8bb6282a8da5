/*
 * Captures view requests so that a test can inspect them afterwards. Both ways of opening end in
 * OpenView(), where each request overwrites the one before. History and closing calls leave the
 * record alone.
 */
#pragma once

#include <memory>
#include <string>
#include <utility>

#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::views {

// Opens nothing, but records the last view requested.
class RecordingViewManager : public Object, public IQuellstarViewManager {
 public:
  void OpenView(std::shared_ptr<const ViewDefinition> definition, OpenOptions options) override {
    Opened = std::move(definition);
    Options = std::move(options);
  }
  Task<> OpenViewAsync(std::shared_ptr<const ViewDefinition> definition, std::shared_ptr<IPayloadInjector> payload,
                       CancellationToken) override {
    // Only the payload is passed on; the other options fall back to their defaults, replacing
    // those of an earlier OpenView().
    OpenView(std::move(definition), {.Payload = std::move(payload)});
    return Task<>::FromResult();
  }
  void AddViewToHistoryOnLayer(const std::string&) override {}
  void AddViewToHistoryOnLayer(const std::string&, std::shared_ptr<const ViewDefinition>) override {}
  void ClearHistory(const IManagedView&) override {}
  void ClearHistory(const std::string&) override {}
  void CloseView(IManagedView&) override {}
  void CloseCurrentViewOnLayer(const std::string&) override {}
  void CloseViewOnLayerWithoutOrientationChange(const std::string&) override {}
  // Stays false even for the view just recorded in Opened; use HasOpened() to check requests.
  bool IsViewOpen(const ViewDefinition&) const override { return false; }
  bool HasViewOnLayer(const std::string&) const override { return false; }

  // Compares pointers, not ids, so an equal definition built separately doesn't match.
  bool HasOpened(const CataloguedView& view) const { return Opened == std::shared_ptr<const ViewDefinition>(view); }

  // The payload, as a presenter that takes a T would receive it.
  template <class T>
  T PayloadAs() const {
    // T must be default-constructible, because Given exists before the injector delivers the
    // payload.
    struct Presenter final : Object, IPayloadReceiver<T> {
      void SetPayload(T payload) override { Given = std::move(payload); }
      T Given;
    } presenter;
    // Needs a recorded request that carried a payload, since the pointer is dereferenced
    // unchecked.
    Options.Payload->Inject(presenter);
    return presenter.Given;
  }

  std::shared_ptr<const ViewDefinition> Opened;
  OpenOptions Options;
};

}  // namespace qs::views
