import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { SafeAreaInsetsContext } from '@/kit/contexts/SafeAreaInsetsContext';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import { SafeAreaView } from '@/kit/layout/SafeAreaView';
import { ButtonScrollableHorizontalFlatList } from '@/kit/lists/ButtonScrollableHorizontalFlatList';
import { CollapsibleHeader } from '@/kit/lists/CollapsibleHeader';
import { CollapsibleHeaderContainer } from '@/kit/lists/CollapsibleHeaderContainer';
import { DefaultTab } from '@/kit/lists/DefaultTab';
import { DividerListView } from '@/kit/lists/DividerListView';
import { GridSectionList } from '@/kit/lists/GridSectionList';
import { getListRefreshProps } from '@/kit/lists/getListRefreshProps';
import { HeaderRefreshButton } from '@/kit/lists/HeaderRefreshButton';
import { KebabMenu } from '@/kit/lists/KebabMenu';
import { TabSelector } from '@/kit/lists/TabSelector';
import { ViewabilityAwareFlatList } from '@/kit/lists/ViewabilityAwareFlatList';
import { StudentGroupSections } from '@/ui/studentGroups/StudentGroupSections';
import { TeacherChapterProgressModal } from '@/ui/studentGroups/TeacherChapterProgressModal';
import { SchoolYearTabSelector } from '@/ui/syllabi/SchoolYearTabSelector';
import { longText, Piece, StyledText } from './Piece';

const numbers = Array.from({ length: 30 }, (_, index) => index + 1);
const tabs = [
  { title: 'Capítulos' },
  { title: 'Atividades', count: 3 },
  { title: 'Estudantes', icon: <MaterialIcons name="people" /> },
  { title: 'Materiais da turma' },
  { title: 'Relatórios' },
];
const actions = [
  { key: 'edit', text: 'Editar', iconName: 'edit' as const, onPress: () => {} },
  { key: 'delete', text: 'Excluir', iconName: 'delete' as const, onPress: () => {} },
];
const rows = ['Ana', 'Bruno', 'Carla'].map((item) => ({ item, key: item, onPress: () => {} }));

const classes = ['1A', '2A', '1B', '2B'].map((name) => ({
  id: name,
  name,
  schoolUnit: name.endsWith('A') ? 'Norte' : 'Sul',
}));

const drawCard = ({ item, isVisible }: { item: number; isVisible: boolean }) => (
  <View style={{ backgroundColor: isVisible ? colors.BLUE : colors.NEUTRAL_LIGHT, height: 120, width: 160 }}>
    <StyledText>{item}</StyledText>
  </View>
);
const getItemLayout = (_: unknown, index: number) => ({ index, length: 160, offset: 160 * index });

export function ListPieces() {
  const [tab, setTab] = useState(0);
  const [year, setYear] = useState('7');
  const [areChosen, choose] = useState(false);
  const [refreshing, setRefreshing] = useState(false);
  const refresh = () => {
    setRefreshing(true);
    setTimeout(() => setRefreshing(false), 1500);
  };
  return (
    <>
      <Piece name="TabSelector" isRow={false}>
        <TabSelector tabs={tabs} selectedIndex={tab} onChangeSelectedIndex={setTab} markerColor={colors.BLUE_TWO} />
      </Piece>
      <Piece name="GridSectionList" isRow={false}>
        <GridSectionList
          sections={[{ title: 'Turmas', data: classes }]}
          renderSectionHeader={({ section }) => <StyledText>{section.title}</StyledText>}
          renderItem={({ item }) => <StyledText>{item.name}</StyledText>}
          numColumns={3}
          marginBetweenColumns={16}
        />
      </Piece>
      <Piece name="SchoolYearTabSelector" isRow={false}>
        <SchoolYearTabSelector
          yearsToSelect={{ '6º ano': '6', '7º ano': '7' }}
          selectedSchoolYearId={year}
          onSelectedYearChange={setYear}
        />
      </Piece>
      <Piece name="DefaultTab">
        <DefaultTab label="Só texto" />
        <DefaultTab
          label="Com ícone"
          icon={<MaterialIcons name="people" />}
          tabTextStyle={{ color: colors.BLUE_TWO }}
        />
      </Piece>
      <Piece name="KebabMenu">
        <KebabMenu options={actions} />
        <KebabMenu options={actions} size="large" disabled />
      </Piece>
      <Piece name="SafeAreaView" isRow={false}>
        <SafeAreaInsetsContext value={{ top: 24, left: 12, right: 12, bottom: 24 }}>
          <View style={{ backgroundColor: colors.NEUTRAL_MEDIUM, height: 100 }}>
            <SafeAreaView style={{ backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 }}>
              <StyledText>Entre as margens do aparelho</StyledText>
            </SafeAreaView>
          </View>
        </SafeAreaInsetsContext>
      </Piece>
      <Piece name="CenteredGrid" isRow={false}>
        <CenteredGrid onPress={() => {}}>
          <StyledText>Uma coluna no meio, de no máximo 900 pontos</StyledText>
        </CenteredGrid>
      </Piece>
      <Piece name="DividerListView" isRow={false}>
        <DividerListView
          {...getListRefreshProps({ refreshing, onRefresh: refresh })}
          data={rows}
          renderItem={(name) => <StyledText style={{ alignSelf: 'center' }}>{name}</StyledText>}
          style={{ height: 243 }}
        />
      </Piece>
      <Piece name="HeaderRefreshButton" isRow={false}>
        <ScrollView refreshControl={<HeaderRefreshButton refreshing={refreshing} onRefresh={refresh} />}>
          <StyledText style={{ paddingVertical: 24 }}>Puxe para atualizar</StyledText>
        </ScrollView>
      </Piece>
      <Piece name="ViewabilityAwareFlatList" isRow={false}>
        <ViewabilityAwareFlatList horizontal data={numbers} keyExtractor={String} renderItem={drawCard} lookahead={1} />
      </Piece>
      <Piece name="ButtonScrollableHorizontalFlatList" isRow={false}>
        <ButtonScrollableHorizontalFlatList
          data={numbers}
          getItemLayout={getItemLayout}
          keyExtractor={String}
          renderItem={drawCard}
        />
      </Piece>
      <Piece name="CollapsibleHeader" isRow={false}>
        <CollapsibleHeader title={longText} subtitle={longText} isCollapsed onCollapseToggle={() => {}} />
      </Piece>
      <Piece name="CollapsibleHeaderContainer" isRow={false}>
        <CollapsibleHeaderContainer title="Outras unidades" subtitle="12 turmas" initiallyCollapsed>
          <StyledText>O que estava dobrado</StyledText>
        </CollapsibleHeaderContainer>
        <CollapsibleHeaderContainer title="Sempre aberta" collapseDisabled>
          <StyledText>Conteúdo</StyledText>
        </CollapsibleHeaderContainer>
      </Piece>
      <Piece name="SectionedStudentGroupList" isRow={false}>
        <StudentGroupSections
          isSchoolChain
          studentGroups={classes}
          currentStudentGroup={classes[0]}
          collapsibleSectionTitle="Enviar atividade para outras unidades?"
          renderStudentGroupItem={({ name }) => <StyledText>{name} </StyledText>}
        />
        <StudentGroupSections
          isSchoolChain
          studentGroups={classes}
          currentStudentGroup={classes[0]}
          collapsibleSectionTitle="Com seleção de todas"
          renderStudentGroupItem={({ name }) => <StyledText>{name} </StyledText>}
          checkedStudentGroups={{ '1B': { checked: true }, '2B': { checked: areChosen } }}
          onSelectAllStudentGroupsCallback={(_, checked) => choose(checked)}
          onSelectOneStudentGroupCallback={() => {}}
        />
      </Piece>
      <Piece name="TeacherChapterProgressModal">
        <StyledText>Nada em telefones</StyledText>
        <TeacherChapterProgressModal />
      </Piece>
    </>
  );
}
