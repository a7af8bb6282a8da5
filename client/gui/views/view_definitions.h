#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "client/gui/views/view_definition.h"

namespace qs::views {

// A row of the catalogue. Its definition is created on first use and then reused.
class CataloguedView {
 public:
  struct Row {
    const char* ViewId;
    const char* LayerId;
    const char* LandscapeAssetPath;
    const char* ViewClass;  // of the template's root; a name, because most classes are in features
    const char* PortraitAssetPath = nullptr;
    bool AddToHistory = false;
    bool IsForcedLandscape = false;
    bool BlocksBackButton = true;
    bool LoadAsync = false;
    const char* FeatureName = "";
  };

  constexpr explicit CataloguedView(const Row& row) : _row(row) {}
  CataloguedView(const CataloguedView&) = delete;

  operator std::shared_ptr<const ViewDefinition>() const { return Definition(); }
  const ViewDefinition* operator->() const { return Definition().get(); }
  const ViewDefinition& operator*() const { return *Definition(); }

  std::string_view ViewClass() const { return _row.ViewClass; }

 private:
  const std::shared_ptr<const ViewDefinition>& Definition() const;

  Row _row;
  mutable std::shared_ptr<const ViewDefinition> _definition;
};

#define VIEW(member, ...) static const CataloguedView member;

// Every view that the client opens: _viewManager.OpenView(ViewDefinitions::ProfileView).
struct ViewDefinitions {
#include "client/gui/views/view_catalogue.inc"

  // The rows of both catalogues.
  static const std::vector<const CataloguedView*>& All();
};

struct TutorialViewDefinitions {
#include "client/gui/views/tutorial_view_catalogue.inc"
};

#undef VIEW

// Ignores the definition's layer and theme.
bool IsApplicationPreloader(const ViewDefinition& definition);

}  // namespace qs::views
