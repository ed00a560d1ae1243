/*
 * Keeps the entries in a linked list, in the order their keys were first set, and finds them
 * through a hash index from key to list iterator. Iteration, size and comparison use only the
 * list. Both must hold exactly the same keys, so adding or erasing an entry touches both. List
 * nodes never move, which keeps the iterators and text views in the index valid.
 */
#pragma once

#include <cstddef>
#include <initializer_list>
#include <list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>

namespace play {

/// A map that keeps the order in which its keys were first set. It is used like std::map. A reference to a value stays
/// valid until that value is erased.
template <class K, class V> class OrderedMap {
  // Text keys are looked up as a std::string_view, without making a std::string.
  using Key = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, K>;
  using Entries = std::list<std::pair<const K, V>>;

 public:
  using key_type = K;
  using mapped_type = V;
  using value_type = std::pair<const K, V>;
  using iterator = typename Entries::iterator;
  using const_iterator = typename Entries::const_iterator;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<value_type> entries) {
    for (const value_type& entry : entries) insert_or_assign(entry.first, entry.second);
  }
  // Copied iterators and views would still point into the other map's list, so the index is built
  // anew from the copied entries.
  OrderedMap(const OrderedMap& other) : entries_(other.entries_) { Index(); }
  OrderedMap(OrderedMap&& other) noexcept { swap(other); }
  // The parameter is already a separate map, so a copy that throws leaves this one unchanged.
  OrderedMap& operator=(OrderedMap other) noexcept {
    swap(other);
    return *this;
  }
  void swap(OrderedMap& other) noexcept {
    entries_.swap(other.entries_);
    index_.swap(other.index_);
  }

  V& operator[](const Key& key) {
    const auto found = index_.find(key);
    return found != index_.end() ? found->second->second : Append(key, V())->second;
  }
  void insert_or_assign(const Key& key, V value) {
    const auto found = index_.find(key);
    // A known key keeps its place: setting a, b and then a again leaves the order a, b, with a's
    // new value.
    if (found != index_.end()) found->second->second = std::move(value);
    else Append(key, std::move(value));
  }
  V& at(const Key& key) { return Existing(find(key))->second; }
  const V& at(const Key& key) const { return Existing(find(key))->second; }

  iterator find(const Key& key) {
    const auto found = index_.find(key);
    return found == index_.end() ? end() : found->second;
  }
  const_iterator find(const Key& key) const {
    const auto found = index_.find(key);
    return found == index_.end() ? end() : const_iterator(found->second);
  }
  bool contains(const Key& key) const { return index_.contains(key); }

  std::size_t erase(const Key& key) {
    const auto found = index_.find(key);
    if (found == index_.end()) return 0;
    const iterator entry = found->second;
    index_.erase(found);  // before the entry, since the index may refer to the entry's key
    entries_.erase(entry);
    return 1;
  }
  iterator erase(const_iterator entry) {
    // The entry mustn't be end(), since its key is read here, while the node still exists.
    index_.erase(entry->first);
    return entries_.erase(entry);
  }
  void clear() {
    index_.clear();
    entries_.clear();
  }

  std::size_t size() const { return entries_.size(); }
  bool empty() const { return entries_.empty(); }
  iterator begin() { return entries_.begin(); }
  iterator end() { return entries_.end(); }
  const_iterator begin() const { return entries_.begin(); }
  const_iterator end() const { return entries_.end(); }

  // Order counts: the same pairs set in another order compare unequal.
  bool operator==(const OrderedMap& other) const { return entries_ == other.entries_; }

 private:
  // The key mustn't be in the map yet, or the list would get a second entry that the index doesn't
  // know.
  iterator Append(const Key& key, V value) {
    const iterator entry = entries_.emplace(entries_.end(), K(key), std::move(value));
    // Text is indexed as a view of the node's own key, because the caller's text may be gone after
    // the call.
    index_.emplace(entry->first, entry);
    return entry;
  }
  void Index() {
    for (iterator entry = entries_.begin(); entry != entries_.end(); ++entry) index_.emplace(entry->first, entry);
  }
  template <class Iterator> Iterator Existing(Iterator entry) const {
    if (const_iterator(entry) == end()) throw std::out_of_range("the map has no such key");
    return entry;
  }

  Entries entries_;
  std::unordered_map<Key, iterator> index_;
};

}  // namespace play
