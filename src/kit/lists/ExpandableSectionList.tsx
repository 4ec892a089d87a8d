import {
  type ComponentType,
  createContext,
  isValidElement,
  type ReactElement,
  type ReactNode,
  type Ref,
  useContext,
  useMemo,
  useState,
} from 'react';
import { Animated, SectionList, type SectionListProps, type SectionListRenderItemInfo, View } from 'react-native';
import { NativeTouchable } from '../touch/NativeTouchable';
import { getListRefreshProps } from './getListRefreshProps';

interface SectionKey {
  /** Tells the sections apart, also when they change. */
  key: string;
  /** Its header can't be pressed. */
  disabled?: boolean;
}
type Collapsible<Item, Section> = Section & { data: readonly Item[]; isCollapsed: boolean };

interface ExpandableSectionListProps<Item, Section extends SectionKey>
  extends Omit<
    SectionListProps<Item, Section>,
    'sections' | 'renderItem' | 'renderSectionHeader' | 'SectionSeparatorComponent' | 'onRefresh' | 'refreshing'
  > {
  /** React Native's list, for whoever wants to scroll it. */
  ref?: Ref<SectionList<Item, Collapsible<Item, Section>>>;
  sections: readonly (Section & { data: readonly Item[] })[];
  /** Read once, when the list comes up. */
  initiallyExpandedSectionKeys?: readonly string[];
  renderItem(info: SectionListRenderItemInfo<Item, Collapsible<Item, Section>>): ReactElement | null;
  renderSectionHeader(info: { section: Collapsible<Item, Section> }): ReactElement | null;
  SectionSeparatorComponent?: ComponentType | ReactElement | null;
  /** Null: the list takes no pull to refresh. */
  onRefresh?: (() => void) | null;
  refreshing?: boolean;
}

/** Keys of the expanded sections, for the separators: React Native gives them a section only as it was at first. */
const ExpandedContext = createContext<ReadonlySet<string>>(new Set());

const IfExpanded = ({ sectionKey, children }: { sectionKey: string; children: ReactNode }) =>
  useContext(ExpandedContext).has(sectionKey) && children;

/** Draws a separator in expanded sections only. */
function useSeparator(given: ComponentType | ReactElement | null | undefined) {
  return useMemo(() => {
    if (!given) return undefined;
    const Given = given;
    const separator = isValidElement(Given) ? Given : <Given />;
    return ({ section }: { section: SectionKey }) => <IfExpanded sectionKey={section.key}>{separator}</IfExpanded>;
  }, [given]);
}

const makeExpandable = (List: typeof SectionList) =>
  function ExpandableSectionListBase<Item, Section extends SectionKey>({
    initiallyExpandedSectionKeys = [],
    sections,
    renderItem,
    renderSectionHeader,
    ItemSeparatorComponent,
    SectionSeparatorComponent,
    onRefresh,
    refreshing,
    ...list
  }: ExpandableSectionListProps<Item, Section>) {
    const [expanded, setExpanded] = useState<ReadonlySet<string>>(() => new Set(initiallyExpandedSectionKeys));
    const collapsible = useMemo(
      () => sections.map((section) => ({ ...section, isCollapsed: !expanded.has(section.key) })),
      [sections, expanded],
    );
    const separators = {
      ItemSeparatorComponent: useSeparator(ItemSeparatorComponent),
      SectionSeparatorComponent: useSeparator(SectionSeparatorComponent),
    };
    const toggle = (key: string) => {
      const others = new Set(expanded);
      if (!others.delete(key)) others.add(key);
      setExpanded(others);
    };
    return (
      <ExpandedContext value={expanded}>
        <List<Item, Collapsible<Item, Section>>
          {...list}
          {...separators}
          sections={collapsible}
          renderItem={(info) => (info.section.isCollapsed ? null : renderItem(info))}
          renderSectionHeader={({ section }) => (
            <NativeTouchable
              aria-expanded={!section.isCollapsed}
              disabled={section.disabled}
              onPress={() => toggle(section.key)}
              testID={`section-${section.key}-touchable`}
            >
              <View>{renderSectionHeader({ section })}</View>
            </NativeTouchable>
          )}
          {...getListRefreshProps({ onRefresh, refreshing, progressViewOffset: list.progressViewOffset })}
        />
      </ExpandedContext>
    );
  };

/** A section list whose sections open and close when their header is pressed. */
export const ExpandableSectionList = makeExpandable(SectionList);

/** The same list, for use under a header that follows the scrolling. */
export const AnimatedExpandableSectionList = makeExpandable(Animated.SectionList as unknown as typeof SectionList);
