import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useRef, useState } from 'react';
import { Animated, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { BackButton, RefreshButton } from '@/kit/buttons/iconButtons';
import { OrientationProvider } from '@/kit/contexts/OrientationContext';
import { Spinner } from '@/kit/feedback/Spinner';
import { CarouselHeader } from '@/kit/headers/CarouselHeader';
import { CollapsingHeader } from '@/kit/headers/CollapsingHeader';
import { Header } from '@/kit/headers/Header';
import { type ScrollableViewProps, ScrollViewWithSVP, withScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import { TabSelector } from '@/kit/lists/TabSelector';
import { Carousel } from '@/kit/pager/Carousel';
import { longText, Piece, StyledText } from './Piece';

const back = <BackButton color={colors.NEUTRAL_XDARK} />;
const row = { flexDirection: 'row', flexWrap: 'wrap', gap: 8, padding: 8 } as const;

export function ScrollingPieces() {
  const [card, setCard] = useState(0);
  return (
    <>
      <Piece name="CarouselHeader" isRow={false}>
        <CarouselHeader leftIcon={back} rightIcon={<RefreshButton color={colors.NEUTRAL_XDARK} />}>
          <StyledText numberOfLines={1}>{longText}</StyledText>
        </CarouselHeader>
        <CarouselHeader align="center" bgColor={colors.LIGHT_BLUE} contentStyle={{ justifyContent: 'center' }}>
          <StyledText>No meio</StyledText>
        </CarouselHeader>
      </Piece>
      <Piece name="Carousel" isRow={false}>
        <View style={{ height: 160, width: 280 }}>
          <Carousel
            count={3}
            selectedIndex={card}
            onSelectedIndexChange={setCard}
            width={280}
            showNavigationArrows
            renderCard={(index) => <StyledText style={{ padding: 60 }}>Da largura pedida: {index + 1}</StyledText>}
          />
        </View>
      </Piece>
    </>
  );
}

/** Has the address `/?kit=pager` to itself: a pager needs the whole width. */
export const PagerScreen = () => (
  <OrientationProvider>
    <Pager />
  </OrientationProvider>
);

function Pager() {
  const [count, setCount] = useState(60);
  const [card, setCard] = useState(0);
  const [told, setTold] = useState<number[]>([]);
  const select = (index: number) => {
    setCard(index);
    setTold((before) => [...before, index + 1]);
  };
  return (
    <View style={{ backgroundColor: colors.NEUTRAL_XLIGHT, flex: 1 }}>
      <CarouselHeader leftIcon={back}>
        <StyledText testID="page">
          {card + 1} de {count}
        </StyledText>
      </CarouselHeader>
      <Carousel
        count={count}
        selectedIndex={card}
        onSelectedIndexChange={select}
        borderBetweenCards={0}
        howMuchToShowOfNeighboringCards={0}
        showNavigationArrows
        renderCard={(index) => (
          <View testID="card" style={{ alignItems: 'center', flex: 1, justifyContent: 'center' }}>
            <StyledText style={{ fontSize: 60 }}>{index + 1}</StyledText>
          </View>
        )}
      />
      <StyledText testID="told">{told.join(' ')}</StyledText>
      <View style={row}>
        {[1, 7, 12, 50].map((page) => (
          <ChipButton key={page} size="SMALL" label={`Ir à ${page}`} onPress={() => setCard(page - 1)} />
        ))}
        {[1, 4, 60].map((size) => (
          <ChipButton key={size} size="SMALL" label={`Só ${size}`} onPress={() => setCount(size)} />
        ))}
      </View>
    </View>
  );
}

const numbers = Array.from({ length: 30 }, (_, index) => index + 1);
const sections = [1, 2, 3].map((title) => ({ title: `Seção ${title}`, data: numbers.slice(0, 12) }));
const drawRow = ({ item }: { item: number }) => (
  <StyledText style={{ padding: 16 }} testID="row">
    Linha {item}
  </StyledText>
);
const drawSection = ({ section }: { section: { title: string } }) => (
  <StyledText style={{ backgroundColor: colors.LIGHT_BLUE, padding: 8 }}>{section.title}</StyledText>
);
const padded = { contentContainerStyle: { padding: 16 } };

const bodies: { title: string; Body(props: { scrollableViewProps: ScrollableViewProps }): React.ReactNode }[] = [
  {
    title: 'Página',
    Body: ({ scrollableViewProps }) => (
      <ScrollViewWithSVP {...padded} scrollableViewProps={scrollableViewProps}>
        {numbers.map((item) => (
          <View key={item}>{drawRow({ item })}</View>
        ))}
      </ScrollViewWithSVP>
    ),
  },
  {
    title: 'Lista',
    Body: ({ scrollableViewProps }) => (
      <Animated.FlatList
        {...withScrollableViewProps(padded, scrollableViewProps)}
        data={numbers}
        keyExtractor={String}
        renderItem={drawRow}
      />
    ),
  },
  {
    title: 'Seções',
    Body: ({ scrollableViewProps }) => (
      <Animated.SectionList
        {...withScrollableViewProps({}, scrollableViewProps)}
        sections={sections}
        keyExtractor={String}
        renderItem={drawRow}
        renderSectionHeader={drawSection}
        stickySectionHeadersEnabled
      />
    ),
  },
  {
    title: 'Linha',
    Body: ({ scrollableViewProps }) => (
      <ScrollViewWithSVP scrollableViewProps={scrollableViewProps}>{drawRow({ item: 1 })}</ScrollViewWithSVP>
    ),
  },
  { title: 'Espera', Body: () => <Spinner testID="row" /> },
];

/** At the address `/?kit=header`: a screen under a header that collapses. */
export function HeaderScreen() {
  const header = useRef<{ collapse(): void; expand(): void }>(null);
  const [tab, setTab] = useState(0);
  const [lines, setLines] = useState(1);
  const [presses, setPresses] = useState(0);
  const [refreshes, setRefreshes] = useState(0);
  const Body = bodies[tab]?.Body;
  const press = (
    <BackButton color={colors.NEUTRAL_LIGHTEST} onPress={() => setPresses(presses + 1)} testID="header-button" />
  );
  return (
    <CollapsingHeader
      ref={header}
      parallaxIntensity={0.1}
      onRefresh={() => setRefreshes(refreshes + 1)}
      refreshing={false}
      collapsedHeader={
        <View testID="small">
          <Header bgColor={colors.BLUE_TWO} textColor={colors.NEUTRAL_LIGHTEST} leftComponent={press}>
            Pequeno
          </Header>
        </View>
      }
      expandedHeader={
        <View style={{ backgroundColor: colors.BLUE_TWO, paddingBottom: 16 }}>
          <Header bgColor={colors.TRANSPARENT} leftComponent={press} />
          <View testID="picture" style={{ alignItems: 'center', height: 120 }}>
            <MaterialIcons name="school" size={100} color={colors.NEUTRAL_LIGHTEST} />
          </View>
          {numbers.slice(0, lines).map((line) => (
            <StyledText key={line} style={{ color: colors.NEUTRAL_LIGHTEST, padding: 8 }} testID="presses">
              Toques {presses}, atualizações {refreshes}
            </StyledText>
          ))}
          <View style={row}>
            <ChipButton size="SMALL" label="Crescer" onPress={() => setLines(lines + 2)} />
            <ChipButton size="SMALL" label="Recolher" onPress={() => header.current?.collapse()} />
          </View>
        </View>
      }
      stickySubheader={
        <View testID="tabs">
          <TabSelector
            tabs={bodies}
            selectedIndex={tab}
            onChangeSelectedIndex={(index) => {
              setTab(index);
              header.current?.collapse();
            }}
            markerColor={colors.BLUE_TWO}
          />
        </View>
      }
    >
      {(scrollableViewProps) =>
        Body && (
          <View style={{ flex: 1 }} testID="body">
            <Body key={tab} scrollableViewProps={scrollableViewProps} />
          </View>
        )
      }
    </CollapsingHeader>
  );
}
