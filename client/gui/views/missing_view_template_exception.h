/*
 * Reports that a view has no template, with the view's id at the end of the message.
 */
#pragma once

#include <string>

#include "base/exception.h"

namespace qs::views {

class MissingViewTemplateException : public ExceptionOf<MissingViewTemplateException> {
 public:
  explicit MissingViewTemplateException(const std::string& viewId)
      : ExceptionOf("Missing template for view: " + viewId) {}
};

}  // namespace qs::views
