#pragma once

#include <algorithm>
#include <span>
#include <stdexcept>
#include <vector>

namespace play {

/// What a list view has to know about the items that it shows.
class ListAdapter {
 public:
  virtual ~ListAdapter() = default;
  virtual int GetCount() const = 0;
};

/// Gives access to a list of the caller, which must outlive this object. Throws std::out_of_range for a wrong index.
template <class T> class ArrayAdapter : public ListAdapter {
 public:
  explicit ArrayAdapter(std::vector<T>& list) : list_(list) {}

  int GetCount() const override { return static_cast<int>(list_.size()); }
  const T& GetItem(int index) const { return *At(index, GetCount() - 1); }

  void AddItem(T element) { list_.push_back(std::move(element)); }
  void AddMany(std::span<const T> elements) { list_.insert(list_.end(), elements.begin(), elements.end()); }
  void Insert(int index, T element) { list_.insert(At(index, GetCount()), std::move(element)); }

  void RemoveItem(const T& element) {  // only the first that is equal, if any
    if (const auto found = std::ranges::find(list_, element); found != list_.end()) list_.erase(found);
  }
  void RemoveItemAt(int index) {  // does nothing if the list is empty
    if (!list_.empty()) list_.erase(At(index, GetCount() - 1));
  }
  void Clear() { list_.clear(); }

 private:
  auto At(int index, int last) const {
    if (index < 0 || index > last) throw std::out_of_range("the index is outside the list");
    return list_.begin() + index;
  }

  std::vector<T>& list_;
};

}  // namespace play
