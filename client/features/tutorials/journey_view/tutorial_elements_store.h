#pragma once

#include <memory>
#include <vector>

#include "base/event.h"
#include "base/seq.h"
#include "client/features/tutorials/tutorial_event.h"

namespace qs::tutorials {

class ITutorialElement;

// The tutorial elements of the screens that are open.
class ITutorialElementsStore {
 public:
  using ElementList = std::vector<std::shared_ptr<ITutorialElement>>;

  virtual ~ITutorialElementsStore() = default;

  Event<const ElementList&> OnTutorialElementsModified;  // with all elements
  Event<const ElementList&> OnTutorialElementsRemoved;   // with the ones that ClearTutorialElements removed

  virtual void AddTutorialElements(const ElementList& elements) = 0;
  virtual void RemoveTutorialElement(const std::shared_ptr<ITutorialElement>& element) = 0;
  virtual void ClearTutorialElements(const ElementList& elements) = 0;
  // Evaluated at each reading, so copy it before you change the store.
  virtual Seq<std::shared_ptr<ITutorialElement>> GetTutorialElements(TutorialEvent event) const = 0;
};

}  // namespace qs::tutorials
